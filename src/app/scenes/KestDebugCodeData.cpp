// What the entries prepare.
#include "Settings.h"
#include "app/events/LobbyEvents.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/layer/promotion/PromotionState.h"
#include "app/layer/season/SeasonModule.h"
#include "app/layer/share/InviteShareModule.h"
#include "app/layer/task/TaskLists.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/ConfigTables.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/season/SeasonMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/scenes/KestDebugCode.h"
#include "app/sdk/DeepLinkManager.h"
#include "app/utility/GameInfo.h"
#include "app/utility/TextTools.h"
#include "app/utility/UserInfo.h"
#include "game/debug/Fixtures.h"

namespace KestDebugCode {

namespace {

struct ProfileKey {
    std::string_view name;
    void (*store)(const Json& value);
};

constexpr ProfileKey ReplyKeys[] = {
    {"newFeedBack", [](const Json& value) { UserInfo::setFeedback(value.asInt()); }},
    {"token",
     [](const Json& value) {
         UserInfo::setTempUserToken(value.asString());
         UserInfo::updateUserToken();
     }},
    {"isBounded", [](const Json& value) { UserInfo::setUserBoundState(value.asInt()); }},
    {"isValidate", [](const Json& value) { UserInfo::setIsValidate(value.asInt() == 1); }},
};

constexpr ProfileKey PlayerKeys[] = {
    {"userId",
     [](const Json& value) {
         UserInfo::setUserId(value.asLong());
         UserInfo::setInvitationCode(createInvitationCode(value.asLong()));
     }},
    {"nickName", [](const Json& value) { UserInfo::setUserName(value.asString()); }},
    {"level", [](const Json& value) { UserInfo::setLevel(value.asInt()); }},
    {"exp", [](const Json& value) { UserInfo::setExp(value.asInt()); }},
    {"maxExp", [](const Json& value) { UserInfo::setMaxExp(value.asInt()); }},
    {"equipWeaponId", [](const Json& value) { UserInfo::setEquipWeaponId(value.asInt()); }},
    {"equipWeaponLevel", [](const Json& value) { UserInfo::setEquipWeaponLevel(value.asInt()); }},
    {"equipSkinId", [](const Json& value) { UserInfo::setEquipSkin(value.asInt()); }},
    {"gold", [](const Json& value) { UserInfo::setUserGold(value.asLong()); }},
    {"gems", [](const Json& value) { UserInfo::setUserGem(value.asLong()); }},
    {"fungible", [](const Json& value) { UserInfo::setUserFungible(value.asLong()); }},
    {"photo", [](const Json& value) { UserInfo::setPhoto(value.asString()); }},
    {"vipLevel", [](const Json& value) { UserInfo::setVipLevel(value.asInt()); }},
    {"totalPay", [](const Json& value) { UserInfo::setTotalPay(value.asLong()); }},
    {"monthLimit", [](const Json& value) { UserInfo::setMonthlyCardDays(value.asLong()); }},
    {"weekLimit", [](const Json& value) { UserInfo::setWeekCardDays(value.asLong()); }},
    {"luckyFreeTimes", [](const Json& value) { UserInfo::setLuckyFreeTimes(value.asInt()); }},
    {"curSeasonId", [](const Json& value) { UserInfo::setCurrSeason(value.asInt()); }},
    {"seasonLevel", [](const Json& value) { UserInfo::setSeasonLevel(value.asInt()); }},
    {"seasonExp", [](const Json& value) { UserInfo::setSeasonExp(value.asInt()); }},
    {"seasonExpMax", [](const Json& value) { UserInfo::setSeasonExpMax(value.asInt()); }},
    {"seasonStartTime", [](const Json& value) { UserInfo::setSeasonStart(value.asLong()); }},
    {"seasonEndTime", [](const Json& value) { UserInfo::setSeasonEnd(value.asLong()); }},
};

void store(std::span<const ProfileKey> keys, const Json& record) {
    for (const auto& [name, set] : keys) {
        if (const Json& value = record[name]; !value.isNull()) set(value);
    }
}

// True if the number of points has changed.
bool storeActive(ActiveData& activity, int points) { return std::exchange(activity.active, points) != points; }

} // namespace

void initAllData() {
    DataManager::loadConfigFiles();
    DebugLoadWeapon();
    if (const auto shop = Fixtures::get<GC_SHOPPING_ITEMS>("weapon/shop.json")) DataManager::setShopDataTable(*shop);
    initUserInfo();
    initItemTable();
    initPromotionLayerData();
    GetInviteShareInstance();
    ChatDataManage::loadAllChatData();
    const Settings& settings = Settings::current();
    GetDeepLinkManager().setSource({.shareLink = settings.shareLinkUrl, .inviteDeepLink = settings.deepLinkUrl});
}

void initUserInfo() {
    const auto reply = Fixtures::read("weapon/userinfo.json");
    if (!reply) return;
    store(ReplyKeys, *reply);
    store(PlayerKeys, (*reply)["userInfo"]);
    UserInfo::setActivityDailog(true);
}

void initItemTable() {
    const auto items = Fixtures::read("weapon/items.json");
    if (items) DataManager::loadItemTable();
}

void initPromotionLayerData() {
    constexpr int EventKind = 1, FirstTopUp = 2, Hidden = 3;
    const auto list = Fixtures::read("weapon/promotions.json");
    if (!list) return;
    for (const Json& item : list->items()) {
        const auto promotion = MessageJson::fromJson<record::Promotion>(item);
        if (promotion.promotionType != EventKind || promotion.id == Hidden) continue;
        if (promotion.id == FirstTopUp && !GameInfo::getEnableIAP()) continue;
        DataManager::promotions().promotionLayerData[promotion.id] = promotion;
    }
}

void initTask() {
    const auto tasks = Fixtures::get<GC_ACTIVE_LIST>("weapon/task.json");
    if (!tasks) return;
    ActiveData& day = DataManager::promotions().dayActiveData;
    ActiveData& week = DataManager::promotions().weekActiveData;
    day.boxlist.clear();
    week.boxlist.clear();
    for (const record::ActiveBox& box : tasks->boxList) {
        ActiveData& activity = box.active >= TaskLists::WeeklyPoints ? week : day;
        activity.boxlist.push_back(box);
        if (box.state == PromotionState::Claimable) activity.state = true;
    }
    if (storeActive(day, tasks->dayActive)) EventManager::dispatchEvent(UPDATE_DAY_ACTIVE{});
    if (storeActive(week, tasks->weekActive)) EventManager::dispatchEvent(UPDATE_WEEK_ACTIVE{});
}

void initWeaponTable() { DebugLoadWeapon(); }

void initSeason() {
    GetSeasonInstance();
    Fixtures::play<GC_SHOW_SEASON_REWARD>("weapon/season.json");
}

bool setSeasonOverData() {
    const auto summary = Fixtures::get<GC_COMPETITION_SEASON_OVER>("weapon/seasonOver.json");
    if (summary) NetworkManager::rectiveSeasonOver(*summary);
    return summary.has_value();
}

} // namespace KestDebugCode
