#include "app/layer/skin/SkinDataManager.h"

#include "app/events/InventoryEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/VideoEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/GameMarks.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/tables/DataRow.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/shop/ShopUtility.h"
#include "game/utility/Requests.h"

namespace {
using Hero = SkinDataManager::Hero;

HeroLevel readHeroLevel(DataRow& row) {
    HeroLevel level{.fragmentCost = row.Int("fragmentCost"),
                    .goldCost = row.Int("goldCost"),
                    .damage = row.Number("damage"),
                    .hp = row.Number("hp"),
                    .armor = row.Number("armor"),
                    .attackSpeed = row.Number("attackSpeed")};
    row.Each("props", [&](DataRow& prop) {
        level.props.push_back({.type = prop.Int("type"),
                               .value = prop.Number("value"),
                               .realValue = prop.Number("realValue"),
                               .valueType = prop.Int("valueType", 1)});
    });
    return level;
}

void setNeededFragments(SkinItemData& hero) {
    if (const HeroLevel* level = hero.LevelData()) hero.skinChipNumber.set(level->fragmentCost);
}

void copyOwned(const record::UserOwnWeapon& own, const HeroCampRow& row, SkinItemData& hero) {
    // The screens redraw on a new level, so it comes last.
    const int now = std::max(1, own.level); // a hero who hasn't joined yet may come with level 0
    if (const HeroLevel* level = row.Level(now)) hero.skinChipNumber.set(level->fragmentCost);
    hero.haveChipNumber.set(own.pieceNum);
    hero.unlockRate.set(std::max(0, row.unlockCost - own.unlockRate));
    hero.owned.set(own.isOwn == 1);
    hero.isUsing.set(own.state == 1);
    hero.level.set(now);
}

void refreshTentTip() { MainViewModule::get()._OnReceiveSkinState(); }

const std::vector<HeroProp> NoProps;
} // namespace

SkinDataManager& SkinDataManager::getInstance() { return Modules::get<SkinDataManager>(); }

std::map<int, HeroCampRow> SkinDataManager::readTable() {
    std::map<int, HeroCampRow> heroes;
    DataRow::ReadAll("pveCamp", "weaponId", [&](DataRow& row) {
        HeroCampRow hero{.weaponId = row.Int("weaponId"),
                         .itemId = row.Int("itemId"),
                         .unlockCost = row.Int("unlockCost"),
                         .getType = static_cast<HeroGetType>(row.Int("getType")),
                         .getParam = row.Int("getParam"),
                         .skillId = row.Int("skillId"),
                         .offensive = row.Int("offensive"),
                         .defensive = row.Int("defensive"),
                         .functionality = row.Int("functionality"),
                         .powerOffset = row.Int("powerOffset")};
        row.Each("levelData", [&](DataRow& level) { hero.levelData.push_back(readHeroLevel(level)); });
        if (row.Valid()) heroes[hero.weaponId] = std::move(hero);
    });
    return heroes;
}

SkinDataManager::SkinDataManager() : _source(readTable()) {
    _skinDataList.eventEnabled();
    const auto hear = [this]<class Event>(void (SkinDataManager::*handler)(const Event&)) {
        _events += EventManager::addEventListener<Event>(this, handler);
    };
    hear(&SkinDataManager::_OnReceiveUnlockHero);
    hear(&SkinDataManager::_OnReceiveLevelUp);
    hear(&SkinDataManager::_OnReceiveUseGun);
    hear(&SkinDataManager::_OnReceiveGetNewGun);
    hear(&SkinDataManager::_OnReceiveGetNewWeapon);
    hear(&SkinDataManager::_OnReceiveUnlockGun);
    hear(&SkinDataManager::recieveUnlockHeroVideoComplete);
    _events += EventManager::addEventListener<GC_ADD_WEAPONPIECE_ENTITY>(
        [this](const GC_ADD_WEAPONPIECE_ENTITY& found) { updataSkinChipNumber(found.weaponId, found.piecenum); });
    _events += EventManager::addEventListener<CHECK_SKIN_RED>(&refreshTentTip);
    // The red tip also depends on what the player can afford.
    _events += EventManager::addEventListener<CHANGE_GOLD>(&refreshTentTip);
}

void SkinDataManager::initData(const std::vector<record::UserOwnWeapon>& ownArray) {
    _maxLevel = 0;
    _usingHeroId = 0;
    std::vector<Hero> heroes;
    for (const auto& [id, row] : _source) {
        const auto hero = heroes.emplace_back(std::make_shared<SkinItemData>(row, i18n::GunInfo(id).name));
        hero->unlockRate.set(row.unlockCost);
        if (const auto* own = findIn(ownArray, id, &record::UserOwnWeapon::weaponId)) copyOwned(*own, row, *hero);
        setNeededFragments(*hero);
        if (!hero->isUsing.get()) continue;
        _usingHeroId = id;
        _maxLevel = static_cast<int>(row.levelData.size());
    }
    heroes.push_back(std::make_shared<SkinItemData>(
        HeroCampRow{.weaponId = SkinItemData::ComingSoon, .itemId = SkinItemData::ComingSoon},
        i18n::text("Coming Soon")));
    _skinDataList.assign(std::move(heroes));
    sortData();
    selectItemData.selectData.set(nullptr);
    setSelectItemData(_usingHeroId);
}

void SkinDataManager::renew(const std::vector<record::UserOwnWeapon>& owned) {
    for (const record::UserOwnWeapon& own : owned) {
        const Hero hero = getHeroById(own.weaponId);
        const auto row = _source.find(own.weaponId);
        if (!hero || row == _source.end()) continue;
        copyOwned(own, row->second, *hero);
        if (own.state == 1) _usingHeroId = own.weaponId;
    }
    sortData();
    refreshTentTip();
}

void SkinDataManager::sortData() {
    _skinDataList.sort([](const Hero& a, const Hero& b) {
        if (a->owned.get() != b->owned.get()) return a->owned.get();
        return a->ItemId() < b->ItemId();
    });
}

const BindArray<Hero>* SkinDataManager::getItemDataListByIndex(SkinDefinition::SkinTypes type) const {
    return type == SkinDefinition::SkinTypes::Role ? &_skinDataList : nullptr;
}

std::string SkinDataManager::getSkinIconBy(int skinId, SkinDefinition::SkinTypes type) {
    if (skinId == SkinDefinition::Add) return "skin_add.png";
    switch (type) {
        case SkinDefinition::SkinTypes::Action:
            return fmt::format("skin_action_{}.png", skinId);
        case SkinDefinition::SkinTypes::Parachute:
            return fmt::format("skin_parachute_{}.png", skinId);
        case SkinDefinition::SkinTypes::Banner:
            return fmt::format("skin_banner_{}.png", skinId);
        default:
            logError("[SkinDataManager] no icon for {}, kind {}", skinId, static_cast<int>(type));
            return {};
    }
}

Hero SkinDataManager::getHeroById(int id) const {
    const int index = _skinDataList.findIndex([id](const Hero& hero) { return hero->RoleId() == id; });
    return index ? _skinDataList.at(index) : nullptr;
}

void SkinDataManager::setSelectItemData(int skinId) {
    for (const Hero& hero : _skinDataList) hero->isSelect.set(hero->RoleId() == skinId);
    if (const Hero hero = getHeroById(skinId)) selectItemData.selectData.set(hero);
}

int SkinDataManager::getLevelById(int id) const {
    const Hero hero = getHeroById(id);
    return hero && hero->owned.get() ? hero->level.get() : 0;
}

const std::vector<HeroProp>& SkinDataManager::HeroProps(int id, int lv) const {
    const auto row = _source.find(id);
    const HeroLevel* level = row == _source.end() ? nullptr : row->second.Level(lv);
    return level ? level->props : NoProps;
}

const std::vector<HeroProp>& SkinDataManager::UsingHeroProps() const {
    return HeroProps(_usingHeroId, getLevelById(_usingHeroId));
}

const std::vector<HeroProp>& SkinDataManager::SelectHeroProps(int added) const {
    const Hero& hero = selectItemData.selectData.get();
    const HeroLevel* level = hero ? hero->LevelData(added) : nullptr;
    return level ? level->props : NoProps;
}

void SkinDataManager::levelUpHero(int id, int level, int haveChipNumber) {
    const Hero hero = getHeroById(id);
    if (!hero) return;
    level = std::max(1, level);
    hero->haveChipNumber.set(haveChipNumber);
    if (const HeroLevel* next = hero->LevelData(level - hero->level.get()); next && next->fragmentCost > 0)
        hero->skinChipNumber.set(next->fragmentCost);
    hero->level.set(level);
    refreshTentTip();
}

void SkinDataManager::updataSkinChipNumber(int id, int number) {
    if (const Hero hero = getHeroById(id)) hero->haveChipNumber.set(number);
    refreshTentTip();
}

void SkinDataManager::addSkinChipNumberByRoleId(int id, int number) {
    updataSkinChipNumber(id, getSkinChipNumberByRoleId(id) + number);
}

int SkinDataManager::getSkinChipNumberByRoleId(int id) const {
    const Hero hero = getHeroById(id);
    return hero ? hero->haveChipNumber.get() : 0;
}

void SkinDataManager::setSkinOwn(int roleId) {
    if (const Hero hero = getHeroById(roleId)) hero->owned.set(true);
}

bool SkinDataManager::CheckHeroUnLockOrUp() const {
    const int64_t gold = UserInfo::getUserGold();
    return std::any_of(_skinDataList.begin(), _skinDataList.end(), [gold](const Hero& hero) {
        const HeroLevel* level = hero->LevelData();
        return level && !hero->IsTopLevel() && hero->haveChipNumber.get() >= hero->skinChipNumber.get() &&
               gold >= level->goldCost;
    });
}

void SkinDataManager::receiveGetNewSkin(int id) {
    setSkinOwn(id);
    GameInfo::SetSkinNew(id, true);
    ++_newCount;
    EventManager::dispatchEvent(CHECK_SKIN_RED{});
}

void SkinDataManager::CloseNew(int id) {
    GameInfo::SetSkinNew(id, false);
    if (_newCount <= 0) return;
    --_newCount;
    EventManager::dispatchEvent(CHECK_SKIN_RED{});
}

void SkinDataManager::_Own(int id, int pieceNum) {
    const Hero hero = getHeroById(id);
    if (!hero) return;
    hero->haveChipNumber.set(pieceNum);
    setNeededFragments(*hero);
    hero->owned.set(true);
    refreshTentTip();
}

void SkinDataManager::_OnReceiveUnlockHero(const GC_UNLOCK_USER_HERO& reply) {
    if (!reply.errMsg.empty()) return Toast::show("解锁失败");
    _Own(reply.userHero.heroId, reply.userHero.pieceNum);
    EventManager::dispatchEvent(SHOW_NEW_BRAWLER{reply.userHero.heroId});
}

void SkinDataManager::_OnReceiveLevelUp(const GC_USER_WEAPON_UP_LV& reply) {
    if (!reply.errMsg.empty()) return Toast::show("upgradefailed");
    const record::UserOwnWeapon& hero = reply.userWeapon;
    playEffect("music/growup_popup.wav");
    levelUpHero(hero.weaponId, hero.level, hero.pieceNum);
    UserInfo::SetForce(reply.force);
    EventManager::dispatchEvent(WEAPON_UPGRADED{&hero});
    SendStatisticsEvent(hero.weaponId);
}

void SkinDataManager::_OnReceiveUseGun(const GC_SET_USER_WEAPON& reply) {
    if (!reply.errMsg.empty()) return Toast::show(LocalText(reply.errMsg));
    UserInfo::SetForce(reply.force);
    _Use(reply.weaponId);
}

void SkinDataManager::_Use(int id) {
    _usingHeroId = id;
    for (const Hero& hero : _skinDataList) hero->isUsing.set(hero->RoleId() == id);
}

void SkinDataManager::receiveChangeEquipSkin(int skinId, SkinDefinition::SkinTypes type) {
    if (type == SkinDefinition::SkinTypes::Role) _Use(skinId);
}

void SkinDataManager::_OnReceiveGetNewGun(const GC_UNLOCK_USER_WEAPON& reply) {
    if (!reply.errMsg.empty()) return Toast::show("解锁失败");
    _Own(reply.userWeapon.weaponId, reply.userWeapon.pieceNum);
    EventManager::dispatchEvent(WEAPON_UNLOCKED{reply.userWeapon.weaponId});
}

void SkinDataManager::_OnReceiveGetNewWeapon(const GC_NEWUNLOCK_USER_WEAPON& reply) {
    if (!reply.errMsg.empty()) return Toast::show("解锁失败");
    _Own(reply.userWeapon.weaponId, reply.userWeapon.pieceNum);
    sortData();
}

void SkinDataManager::_OnReceiveUnlockGun(const GC_WATCH_ADV_UNLOCK_WEAPON& reply) {
    const auto row = _source.find(reply.weaponId);
    const Hero hero = getHeroById(reply.weaponId);
    if (hero && row != _source.end()) hero->unlockRate.set(std::max(0, row->second.unlockCost - reply.rate));
}

void SkinDataManager::recieveUnlockHeroVideoComplete(const VIDEO_UNLOCKHERO& event) {
    const Hero& hero = selectItemData.selectData.get();
    if (!hero || !event.video.isRewarded()) return;
    const int id = hero->RoleId();
    askServer<GC_WATCH_ADV_UNLOCK_WEAPON>(CG_WATCH_ADV_UNLOCK_WEAPON{.advId = std::to_string(id), .weaponId = id},
                                          [] {}, {.mark = [hero] { return hero->unlockRate.get(); }});
}

void SkinDataManager::_OnReceiveBuySkinItem(const GC_BUY_ROLE_ITEM& reply) {
    G_ShopUtility::OpenGetRewardLayer(
        {.itemType = reply.itemType, .itemId = reply.itemId, .itemNum = std::max(1, reply.number)});
    receiveBuyRoleItem(reply.itemId);
    SendCG_GET_SHOPPING_ITEMS();
}

void SkinDataManager::SendStatisticsEvent(int id) const {
    static const std::map<int, std::string> names{
        {10024, "爆能枪"}, {10021, "电吹风"}, {10017, "蝙蝠弩"}, {10022, "认真拳套"}, {10023, "EXⅢ手雷"}};
    const auto name = names.find(id);
    G_Utility::SendStatisticsEvent("PVE_appearance_gun_success",
                                   name == names.end() ? Json::object() : Json::object({{"gun_id", name->second}}));
}
