#include "app/belongings/Belongings.h"

#include "app/belongings/Dances.h"
#include "app/events/LinkEvents.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/Plausible.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"
#include "game/Enums.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/shop/ShopUtility.h"
#include "varogame/Globe.h"

namespace Belongings {
namespace {

constexpr double Patience = 10;
constexpr int Rounds = 3;

struct AskState {
    Connection soon;
    Connection again;
    int roundsLeft = 0;
    Connection purse;
};

void bookOne(const Gain& gain) {
    const int count = static_cast<int>(gain.count);
    switch (gain.itemType) {
        case ItemType::GOLD:
            return UserInfo::addUserGold(gain.count);
        case ItemType::GEM:
            return UserInfo::addUserGem(gain.count);
        case ItemType::FUNGIBLE:
            return UserInfo::addUserFungible(gain.count);
        case ItemType::ORE:
            return UserInfo::addOre(gain.count);
        case ItemType::INTEGRAL_TICKET:
            return UserInfo::SetIntegralTicket(UserInfo::IntegralTicket() + count);
        case ItemType::GOLD_TICKET:
            return UserInfo::SetGoldTicket(UserInfo::GoldTicket() + count);
        case ItemType::SILVER_TICKET:
            return UserInfo::SetSilverTicket(UserInfo::SilverTicket() + count);
        case ItemType::DOUBLE_BOX_PIECE:
            return DataManager::addBoxDoublePieceCount(count);
        case ItemType::WEAPONS_PIECE:
            return SkinDataManager::getInstance().addSkinChipNumberByRoleId(gain.id, count);
        case ItemType::WEAPON:
            return GetWeaponModuleInstance().GetNewWeapon(gain.id);
        case ItemType::WEAPON_SKIN:
            return GetWeaponModuleInstance().GetNewPaint(gain.id);
        case ItemType::WEAPON_POWER:
            return GetWeaponModuleInstance().AddWeaponPower(gain.id, count);
        case ItemType::DANCE:
            return Dances::Own(gain.id);
        case ItemType::SKIN:
        case ItemType::HERO:
        case ItemType::FLAG:
        case ItemType::SKYDIVING:
        case ItemType::PVP_PROP:
            return BattleCaDataManager::getInstance().AddItem(gain.itemType, gain.id, count);
        case ItemType::EQUIP: // GC_ADD_EQUIP_ENTITY brings the pieces themselves
        case ItemType::BOX:   // the bag and the event ask for their lists when they open
        case ItemType::SHOP_BOX:
        case ItemType::ACTIVITY:
            return;
        default:
            logInfo("[Belongings] nothing keeps things of type {}", gain.itemType);
    }
}

// Repeats the requests until the player's own card comes, which is asked for last: a link may be silent without being
// lost. If it stays silent, it is replaced, and then everything is asked for again.
void sendRequests() {
    if (UserInfo::getUserId() == 0) return;
    AskState& state = Modules::get<AskState>();
    if (--state.roundsLeft > 0) state.again = Scheduler::once(Patience, &sendRequests);
    AskServer::noteLookUp();
    SendCG_GET_PLAYER_INFO();
    SendCG_TEAM_STATE();
    SendCG_GET_USER_PACKAGE();
    SendCG_GET_ROLE_LIST();
    SendCG_GET_USER_WEAPONS();
    if (auto* equipment = Globe::get<EquipModule>()) equipment->GetList();
    EventManager::dispatchEvent(ASK_ANEW{});
    SendCG_GET_USER_INFO({.userId = UserInfo::getUserId()});
}

// The only message with room for any amount of gold and gems.
void askForPurse() {
    Connection& soon = Modules::get<AskState>().purse;
    if (!soon.connected()) soon = Scheduler::once(0, [] { SendCG_GET_PLAYER_INFO(); });
}

void keepBalance(const Balance& balance, void (*set)(int64_t)) {
    if (balance.isCut()) return askForPurse();
    if (balance.told()) set(*balance.told());
}

} // namespace

Balance::Balance(int told) : _told(told), _isCut(told >= MostPlausible) {}

void book(const std::vector<Gain>& gains) {
    for (const Gain& gain : gains) {
        if (gain.count <= 0) continue;
        bookOne(gain);
        G_ShopUtility::Own(gain.itemType, gain.id);
    }
}

void keep(const Purse& purse) {
    keepBalance(purse.gold, &UserInfo::setUserGold);
    keepBalance(purse.gems, &UserInfo::setUserGem);
    keepBalance(purse.tokens, &UserInfo::setUserFungible);
    keepBalance(purse.dust, &UserInfo::setOre);
}

void bookReply(std::string_view name, const std::vector<Gain>& gains, const Purse& purse) {
    if (AskServer::isOverdue(name)) return askAnew();
    book(gains);
    keep(purse);
}

void take(const record::UserInfo& player) {
    Modules::get<AskState>().again.disconnect();
    if (!player.nickName.empty()) UserInfo::setUserName(player.nickName);
    UserInfo::setSex(player.sex);
    UserInfo::SetForce(player.force);
    UserInfo::setCups(player.cups);
    // In a card as other players see it, these are zero.
    if (player.maxExp > 0) {
        UserInfo::setMaxExp(player.maxExp);
        UserInfo::setLevel(player.level);
        UserInfo::setExp(player.exp);
        UserInfo::setUserFungible(player.fungible);
        UserInfo::setMedicine(player.relivePot);
        UserInfo::setLuckyFreeTimes(player.luckyFreeTimes);
    }
    // The player may have paid outside the game while the link was down. Not every server tells this here.
    if (player.totalPay > UserInfo::getTotalPay()) {
        UserInfo::setTotalPay(player.totalPay);
        UserInfo::setVipLevel(player.vipLevel);
    }
    if (player.monthLimit > 0) UserInfo::setMonthlyCardDays(player.monthLimit);
    if (player.weekLimit > 0) UserInfo::setWeekCardDays(player.weekLimit);
    SkinDataManager::getInstance().renew(player.ownedWeapons);
    BattleCaDataManager::getInstance().renewHeroes(player.ownedHeros);
    // The reply about this choice may have been lost.
    const auto* hero = findIn(player.ownedHeros, 1, &record::UserOwnHero::state);
    if (hero && hero->heroId != UserInfo::getHeroId())
        EventManager::dispatchEvent(GC_SET_USER_HERO{.heroId = hero->heroId, .state = 1, .force = player.force});
}

void askAnew() {
    AskState& state = Modules::get<AskState>();
    state.roundsLeft = Rounds;
    if (!state.soon.connected()) state.soon = Scheduler::once(0, &sendRequests);
}

} // namespace Belongings
