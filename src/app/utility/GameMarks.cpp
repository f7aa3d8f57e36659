#include "app/utility/GameMarks.h"

#include "app/events/InventoryEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/FriendRecords.h"
#include "app/messages_cn/MessageJson.h"
#include "app/utility/GameData.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"

namespace GameInfo {
namespace {

using namespace GameData;

constexpr int GuideFinished = 100;

constexpr std::pair<std::string_view, bool GuideRecord::*> GuideFields[] = {
    {"honor", &GuideRecord::honor},
    {"weaponsEquip", &GuideRecord::weaponsEquip},
    {"shop", &GuideRecord::shop},
    {"fragmentBox", &GuideRecord::fragmentBox},
    {"resultCups", &GuideRecord::resultCups},
    {"resultFragment", &GuideRecord::resultFragment},
    {"goToSports", &GuideRecord::goToSports},
    {"shooting", &GuideRecord::shooting},
};

std::string player() { return std::to_string(UserInfo::getUserId()); }
std::string playersItem(int64_t id) { return player() + std::to_string(id); }

void storeEntry(std::string_view key, std::string_view entry, Json value) {
    Json map = stored(key);
    map.set(entry, std::move(value));
    store(key, std::move(map));
}

// A mark that is off isn't kept.
void storeMark(std::string_view key, const std::string& entry, bool isOn) {
    if (isOn) return storeEntry(key, entry, true);
    Json marks = stored(key);
    if (!marks.has(entry)) return;
    marks.erase(entry);
    store(key, std::move(marks));
}

// Each player's value is kept in the map `key` + "List", by user id. Older state files have a single value under `key`
// for all players of the device; the first player who needs it takes it over.
std::string listOf(std::string_view key) {
    std::string list = std::string(key) + "List";
    if (UserInfo::getUserId() != 0 && gameData().has(key)) {
        storeEntry(list, player(), stored(key));
        gameData().erase(key);
    }
    return list;
}
void storeOwn(std::string_view key, Json value) { storeEntry(listOf(key), player(), std::move(value)); }
const Json& storedOwn(std::string_view key) { return stored(listOf(key))[player()]; }

void storeNumbers(std::string_view key, const std::vector<int>& numbers) {
    storeOwn(key, Json::array({numbers.begin(), numbers.end()}));
}

std::vector<int> storedNumbers(std::string_view key) {
    std::vector<int> numbers;
    for (const Json& number : storedOwn(key).items()) numbers.push_back(number.asInt());
    return numbers;
}

} // namespace

void setGuide(const GuideRecord& guide) {
    Json json = Json::object();
    for (const auto& [name, member] : GuideFields) json.set(name, guide.*member);
    storeEntry("guide", player(), json);
}
std::optional<GuideRecord> getGuide() {
    const Json& json = stored("guide")[player()];
    if (!json.isObject()) return std::nullopt;
    GuideRecord guide;
    for (const auto& [name, member] : GuideFields) guide.*member = json[name].asBool();
    return guide;
}

void setGuideIndex(int index) { storeEntry("guideIndex", player(), index); }
int getGuideIndex() {
    const int level = UserInfo::getLevel();
    if (level == 0) return GuideFinished;
    if (!stored("guideIndex").has(player())) setGuideIndex(level > 1 ? GuideFinished : 0);
    return stored("guideIndex")[player()].asInt(GuideFinished);
}

void closeSeasonSale() { storeEntry("isShowSeasonSaleList", player(), false); }
void checkOldSeasonSale(bool hasTicket) {
    if (!hasTicket || stored("isShowSeasonSale").asBool(true)) return;
    closeSeasonSale();
    gameData().erase("isShowSeasonSale");
}
bool isShowSeasonSale(bool hasTicket) {
    checkOldSeasonSale(hasTicket);
    return stored("isShowSeasonSaleList")[player()].asBool(true);
}

void closePromotionWinter() { storeEntry("promotionWinter", player(), Clock::nowSeconds()); }
bool isPromotionWinter() {
    const std::optional<int64_t> closed = stored("promotionWinter")[player()].optLong();
    return !closed || Clock::format("%Y.%m.%d", *closed) != Clock::format("%Y.%m.%d", Clock::nowSeconds());
}

void SetEquipNew(std::string_view uuid, bool isNew) { storeMark("equipArray", player().append(uuid), isNew); }
bool EquipIsNew(std::string_view uuid) { return stored("equipArray")[player().append(uuid)].asBool(); }
void KeepEquipNew(const std::set<std::string>& uuids) {
    Json kept = Json::object();
    for (const auto& [key, isNew] : stored("equipArray").members()) {
        const bool isOwn = key.starts_with(player());
        if (isNew.asBool() && (!isOwn || uuids.contains(key.substr(player().size())))) kept.set(key, true);
    }
    if (kept.size() != stored("equipArray").size()) store("equipArray", std::move(kept));
}

void SetSkinNew(int64_t id, bool isNew) { storeMark("skinArray", playersItem(id), isNew); }
bool SkinIsNew(int64_t id) { return stored("skinArray")[playersItem(id)].asBool(); }

void SetWeaponNew(int64_t id, bool isNew) { storeMark("weaponArray", playersItem(id), isNew); }
bool WeaponIsNew(int64_t id) { return stored("weaponArray")[playersItem(id)].asBool(); }

// "chatIndex" is the one index for all players of the device that older state files have.
void setChatIndex(int64_t index) {
    gameData().set("chatIndex", index);
    storeEntry("chatIndexList", player(), index);
}
int64_t getChatIndex() {
    const Json& list = stored("chatIndexList");
    return (list.isObject() ? list[player()] : stored("chatIndex")).asLong(1);
}

void setShowDungeonTips(bool show) { store("isShowDungeonTips", show); }
bool isShowDungeonTips() { return stored("isShowDungeonTips").asBool(true); }

void setShowTeamDungeonTips(bool show) { store("isShowTeamDungeonTips", show); }
bool isShowTeamDungeonTips() { return stored("isShowTeamDungeonTips").asBool(true); }

void closeFirstShowSkin() { store("isFirstShowSkin", false); }
bool firstShowSkin() { return stored("isFirstShowSkin").asBool(true); }

void OffAutoFragmentBoxTips() { store("autoFragmentBoxTips", false); }
bool AutoFragmentBoxTips() { return storedOr("autoFragmentBoxTips", true).asBool(true); }

void ClickMsgButton() {
    if (IsShowClickMsgButtonTips()) store("clickMsgButton", false);
}
bool IsShowClickMsgButtonTips() { return storedOr("clickMsgButton", true).asBool(true); }

void setClickTeam(bool clicked) { store("clickTeam", clicked); }
bool getClickTeam() { return true; }

void setClickIntensify(bool clicked) { store("clickIntensify", clicked); }
bool getClickIntensify() { return storedOr("clickIntensify", false).asBool(false); }

void setClickMyTeamInfo(bool clicked) { store("clickTeamInfobtn", clicked); }
bool getClickMyTeamInfo() { return storedOr("clickTeamInfobtn", false).asBool(false); }

void setHaveTitleInfo(const std::vector<int>& titleIds) { storeNumbers("haveTitleInfo", titleIds); }
std::vector<int> getHaveTitleInfo() { return storedNumbers("haveTitleInfo"); }

void setfirstShowTitle(bool shown) { storeOwn("firstShowTitle", shown); }
bool getfirstShowTitle() { return storedOwn("firstShowTitle").asBool(); }

void setTutorialDone() { storeOwn("tutorialDone", true); }
bool isTutorialDone() { return storedOwn("tutorialDone").asBool(); }

void setOpenDuel(std::optional<int> levels) { storeOwn("openDuel", levels ? Json(*levels) : Json()); }
std::optional<int> getOpenDuel() { return storedOwn("openDuel").optInt(); }

void setNewSeason(int64_t seconds) { storeOwn("newSeason", seconds); }
int64_t getNewSeason() { return storedOwn("newSeason").asLong(); }

void setShowFirstPayTime(const std::string& time) { storeOwn("ShowFirstPayTime", time); }
std::string getShowFirstPayTime() { return storedOwn("ShowFirstPayTime").asString(); }

void setShowFirstSignTime(const std::string& time) { storeOwn("ShowFirstSignTime", time); }
std::string getShowFirstSignTime() { return storedOwn("ShowFirstSignTime").asString(); }

void setLocalAddFriendsData(const FriendRequests& requests) {
    Json rows = Json::array();
    for (const record::Friend& request : requests.data) rows.push(MessageJson::toJson(request));
    storeOwn("localAddFriendsData",
             Json::object({{"hasNew", requests.hasNew}, {"newCount", requests.newCount}, {"data", rows}}));
}
FriendRequests getLocalAddFriendsData() {
    const Json& json = storedOwn("localAddFriendsData");
    FriendRequests requests{.hasNew = json["hasNew"].asBool(), .newCount = json["newCount"].asInt()};
    for (const Json& row : json["data"].items()) requests.data.push_back(MessageJson::fromJson<record::Friend>(row));
    return requests;
}

void setLockRankInfo(const std::vector<int>& boards) { storeNumbers("RankInfo", boards); }
std::vector<int> getLockRankInfo() { return storedNumbers("RankInfo"); }

void setWeaponsData(const Json& document) { store("weaponsData", document); }
Json getWeaponsData() { return stored("weaponsData"); }

void setWeaponTips(const Json& document) { storeOwn("weaponTips", document); }
Json getWeaponTips() { return storedOwn("weaponTips"); }

Json getWeaponInfoList() { return Json::parse(stored("weaponInfoList").asString()).value_or(Json()); }

void setNewWeaponInfoList(bool isNew) {
    if (stored("isNewWeaponInfoList").optBool() != isNew) store("isNewWeaponInfoList", isNew);
    EventManager::dispatchEvent(SHOW_WEAPON_DESC_RED{});
}
bool isNewWeaponInfoList() { return stored("isNewWeaponInfoList").asBool(); }

void setConfigFilesMD5(const std::vector<ConfigFileDigest>& files) {
    Json rows = Json::array();
    for (const ConfigFileDigest& file : files)
        rows.push(Json::object({{"fileName", file.fileName}, {"MD5", file.MD5}}));
    store("configFilesMD5", rows);
}
std::vector<ConfigFileDigest> getConfigFilesMD5() {
    std::vector<ConfigFileDigest> files;
    for (const Json& row : stored("configFilesMD5").items()) {
        files.push_back({row["fileName"].asString(), row["MD5"].asString()});
    }
    return files;
}

void setSystemNotice(int id) { store(std::to_string(id), id); }
bool getSystemNotice(int id) { return gameData().has(std::to_string(id)); }

} // namespace GameInfo
