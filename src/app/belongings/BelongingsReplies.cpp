// What each of the server's messages tells about the player's belongings. If a module has to look something up, or gets
// a result that may be sent again, it books that message itself.
#include "app/belongings/Belongings.h"

#include "app/belongings/Dances.h"
#include "app/events/InventoryEvents.h"
#include "app/events/LinkEvents.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/activitypay/ActivitypayMessages.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/mission/MissionMessages.h"
#include "app/messages_cn/newSign/NewSignMessages.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/messages_cn/season/SeasonMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Modules.h"
#include "game/Enums.h"
#include "game/tables/RoleIds.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"

namespace Belongings {
namespace {

// For an answer to `askAnew`, or a notice: it tells the present state.
template <class Message, class Apply>
void hearState(Apply apply) {
    Modules::keep(EventManager::addEventListener<Message>(std::move(apply)));
}

// For a message that tells what was given or paid. If it is late or comes twice, an answer to `askAnew` may include it
// already. Nearly all of these tell balances, so two different gains are never the same.
template <class Message, class Apply>
void hear(Apply apply, AskServer::Comes comes = AskServer::Comes::AsReply) {
    hearState<Message>([apply, comes, last = Json()](const Message& message) mutable {
        Json told = MessageJson::toJson(message);
        const bool isDoubled = told == last && !AskServer::isAwaited(Message::Name);
        last = std::move(told);
        isDoubled || AskServer::isOverdue(Message::Name, comes) ? askAnew() : apply(message);
    });
}

// For messages that send 0 if they don't know the balance.
Balance known(auto told) { return told > 0 ? Balance(told) : Balance(); }

// Only the dances count here: the camp keeps heroes, parachutes and flags.
void keepRoles(const GC_ROLE_LIST& reply) {
    const GC_ROLE_LIST before = std::exchange(DataManager::roleList(), reply);
    if (before.roleList.empty()) EventManager::dispatchEvent(CHECK_SKIN_RED{});
    Dances::KeepChoice(before.roleList);
}

// The camp shows a choice before the server has agreed.
void keepHero(const GC_SET_USER_HERO& reply) {
    if (reply.errMsg.empty()) {
        UserInfo::setHeroId(reply.heroId);
        UserInfo::setEquipSkin(RoleIds + reply.heroId);
        UserInfo::setPhoto(std::to_string(reply.heroId));
    }
    // The camp may already show a later choice than the one that this reply confirms.
    const bool isShown = reply.errMsg.empty() && AskServer::isAwaited(GC_SET_USER_HERO::Name);
    if (!isShown && UserInfo::getHeroId() > 0) BattleCaDataManager::getInstance().SetUserHero(UserInfo::getHeroId());
}

void hearStates() {
    hearState<GC_PLAYER_INFO>([](const GC_PLAYER_INFO& purse) { keep({.gold = purse.gold, .gems = purse.gems}); });
    hearState<GC_USER_INFO>([](const GC_USER_INFO& card) {
        if (card.user.userId != UserInfo::getUserId()) return;
        take(card.user);
        AskServer::noteLookedUp();
    });
    hearState<GC_GET_USER_PACKAGE>(
        [](const GC_GET_USER_PACKAGE& package) { BattleCaDataManager::getInstance().initPackage(package); });
    hearState<GC_ROLE_LIST>(&keepRoles);
    hearState<GC_SET_USER_HERO>(&keepHero);
    hearState<GameReConnect>(&askAnew);
    hearState<GC_CHANGE_DAY>(&askAnew);
}

void hearRewards() {
    const auto receive = [](const auto& reward) {
        if (reward.success == 1) book(gainsOf(reward.rewards));
        if (reward.currentGold > 0 || reward.currentGems > 0)
            keep({.gold = reward.currentGold, .gems = reward.currentGems, .tokens = known(reward.currentFungible)});
    };
    hear<GC_GET_REWARD>(receive, AskServer::Comes::AlsoUnasked); // a box or a payment brings it, too
    hear<GC_GET_BOX_REWARD>(receive);
    hear<GC_GET_PACKAGE_REWARD>(receive);
    hear<GC_RECEIVE_CUPS_REWARD>([](const GC_RECEIVE_CUPS_REWARD& reward) {
        if (reward.success == 0) return;
        book(gainsOf(reward.rewards));
        keep({.gold = reward.currentGold, .gems = reward.currentGems});
    });
    hear<GC_OPEN_BIG_BOX>([](const GC_OPEN_BIG_BOX& opened) {
        book(gainsOf(opened.items));
        keep({.gold = known(opened.curGold), .gems = known(opened.curGems), .tokens = known(opened.curFungible)});
    });
    hear<GC_LEVEL_UP>([](const GC_LEVEL_UP& up) {
        book(gainsOf(up.rewards));
        keep({.gold = known(up.curGold)});
    });
    hear<GC_SEASON_LEVEL_REWARD>([](const GC_SEASON_LEVEL_REWARD& reached) { book(gainsOf(reached.rewards)); });
    hear<GC_RECEIVE_FIRSTEXCHANGE>([](const GC_RECEIVE_FIRSTEXCHANGE& gift) {
        if (!gift.errMsg.empty()) return;
        book(gainsOf(gift.getRewards));
        book({{ItemType::GEM, ItemType::GEM, gift.backgems}});
    });
    hear<GC_FIRSTBLOOD_REWARD>([](const GC_FIRSTBLOOD_REWARD& gift) {
        if (gift.errMsg.empty()) book(gainsOf(gift.getRewards));
    });
    hear<GC_DAILY_SHARE>([](const GC_DAILY_SHARE& shared) { keep({.gold = shared.curGold}); });
}

void hearPurchases() {
    hear<GC_BUY_ITEM>([](const GC_BUY_ITEM& reply) {
        if (reply.errCode != 0) return;
        const record::ShopItemMsg& item = reply.item;
        // The contents of these come in a message of their own, with the balances.
        using namespace ShopDefinition;
        if (item.itemType == ItemTypes::Box || item.itemType == ItemTypes::Package) return;
        const int count = std::max(item.itemNum, reply.itemCount);
        // Energy names the gun that it is for.
        book({{item.itemType, item.itemForId > 0 ? item.itemForId : item.itemId, count}});
        keep({.gold = reply.curGold, .gems = reply.curGems, .tokens = reply.curFungible});
    });
    hear<GC_BUY_ROLE_ITEM>([](const GC_BUY_ROLE_ITEM& reply) {
        if (reply.errCode != 0) return;
        book({{reply.itemType, reply.itemId, std::max(1, reply.number)}});
        keep({.gold = reply.curGold, .gems = reply.curGems});
    });
    hear<GC_BUY_EVENT_PACKAGE>([](const GC_BUY_EVENT_PACKAGE& reply) { keep({.gems = reply.curGems}); });
    hear<GC_BUY_SEASON_TICKET>([](const GC_BUY_SEASON_TICKET& reply) {
        keep({.gold = reply.curGold, .gems = reply.curGems, .tokens = reply.curFungible});
    });
    hear<GC_SELL_ITEM_RESULT>([](const GC_SELL_ITEM_RESULT& reply) {
        if (reply.success == 1) keep({.gold = reply.curGold, .tokens = known(reply.curFungible)});
    });
    hear<GC_RESET_ROLE_NAME>([](const GC_RESET_ROLE_NAME& reply) {
        if (reply.success == 1) keep({.gold = reply.money});
    });
}

void keepTickets(const auto& range) {
    UserInfo::SetIntegralTicket(range.intergral);
    UserInfo::SetSilverTicket(range.silverTrophy);
    UserInfo::SetGoldTicket(range.goldTrophy);
}

void hearTheRange() {
    hearState<GC_GET_RODEO_INFO_MESSAGE>([](const GC_GET_RODEO_INFO_MESSAGE& range) { keepTickets(range); });
    const auto receive = [](const auto& reply) {
        if (reply.errorMessage.empty()) keepTickets(reply);
    };
    hear<GC_GET_RODEO_REWARD_MESSAGE>(receive);
    hear<GC_BUY_RODEO_SHOPITEM_MESSAGE>(receive);
    // These cost gems and don't say how many are left.
    const auto pay = [](const auto& reply) {
        if (reply.errorMessage.empty()) askAnew();
    };
    hear<GC_BUY_RODEO_TIMES_MESSAGE>(pay);
    hear<GC_BUY_RODEO_LIFE_MESSAGE>(pay);
}

// Only what was paid: the modules that keep heroes, guns and pieces update those themselves.
void hearUpgrades() {
    const auto inGold = [](const auto& reply) {
        if (reply.errMsg.empty()) keep({.gold = reply.gold});
    };
    hear<GC_UNLOCK_USER_HERO>(inGold);
    hear<GC_UNLOCK_USER_WEAPON>(inGold);
    hear<GC_USER_WEAPON_UP_LV>(inGold);
    hear<GC_STRENG_EQUIP>([](const GC_STRENG_EQUIP& reply) {
        if (reply.errMsg.empty()) keep({.gold = reply.gold, .dust = reply.soul});
    });
    const auto inGems = [](const auto& reply) {
        if (reply.errMsg.empty()) keep({.gems = reply.currgems});
    };
    hear<GC_ONEKEYCLEAREQUIP_INFO>(inGems);
    hear<GC_ONEKEYCLEAREQUIP_SAVE>(inGems);
    // These two also answer `askAnew`, once for each gun.
    hearState<GC_WEAPON_LEVEL_UP>([](const GC_WEAPON_LEVEL_UP& reply) {
        if (reply.msg.empty()) keep({.gold = reply.gold, .gems = reply.gems});
    });
    hearState<GC_BUY_WEAPON_SKIN>([](const GC_BUY_WEAPON_SKIN& reply) {
        if (reply.msg.empty()) keep({.gems = reply.gems});
    });
}

// Paid during a match.
void hearMatches() {
    hearState<GC_NEWWATCH_SOLO_REVIVE>([](const GC_NEWWATCH_SOLO_REVIVE& reply) {
        if (reply.errMsg.empty()) UserInfo::setMedicine(reply.realiveNum);
    });
    hearState<GC_NEWWATCH_SOLO_GEMS_REVIVE>([](const GC_NEWWATCH_SOLO_GEMS_REVIVE& reply) {
        if (reply.errMsg.empty()) keep({.gems = reply.gemsNum});
    });
    hearState<GC_COST_ADV_ADD_BUFF>([](const GC_COST_ADV_ADD_BUFF& reply) {
        if (reply.ErrMsg.empty()) keep({.gold = reply.goldNum, .gems = reply.gemsNum});
    });
}

} // namespace

void listen() {
    hearStates();
    hearRewards();
    hearPurchases();
    hearTheRange();
    hearUpgrades();
    hearMatches();
}

} // namespace Belongings
