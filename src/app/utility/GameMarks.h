// The part of GameInfo that lets screens show a thing only once or mark it as new.
#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

class Json;
struct FriendRequests;

// Which lobby guides a player has been through.
struct GuideRecord {
    bool honor = false;
    bool weaponsEquip = false;
    bool shop = false;
    bool fragmentBox = false;
    bool resultCups = false;
    bool resultFragment = false;
    bool goToSports = false;
    bool shooting = false;
};

struct ConfigFileDigest {
    std::string fileName;
    std::string MD5;
};

namespace GameInfo {

// --- For each player of the device.
void setGuide(const GuideRecord& guide);
std::optional<GuideRecord> getGuide();
void setGuideIndex(int index);
// Starts at 0 for a player of level 1; 100, the end, for all others and before the login.
int getGuideIndex();
void closeSeasonSale();
// Turns the older device-wide mark into this player's, if the player holds the season ticket.
void checkOldSeasonSale(bool hasTicket);
bool isShowSeasonSale(bool hasTicket);
void closePromotionWinter();
// False from closing the page until local midnight.
bool isPromotionWinter();
void SetEquipNew(std::string_view uuid, bool isNew);
bool EquipIsNew(std::string_view uuid);
// Forgets the marks of the player's pieces that aren't in `uuids`.
void KeepEquipNew(const std::set<std::string>& uuids);
void SetSkinNew(int64_t id, bool isNew);
bool SkinIsNew(int64_t id);
void SetWeaponNew(int64_t id, bool isNew);
bool WeaponIsNew(int64_t id);
// The last batch of private chat that was acknowledged; 1 at first.
void setChatIndex(int64_t index);
int64_t getChatIndex();
void setHaveTitleInfo(const std::vector<int>& titleIds);
std::vector<int> getHaveTitleInfo();
void setfirstShowTitle(bool shown);
bool getfirstShowTitle();
// When the new-season page was shown; 0 for never.
void setNewSeason(int64_t seconds);
int64_t getNewSeason();
void setShowFirstPayTime(const std::string& time);
std::string getShowFirstPayTime();
void setShowFirstSignTime(const std::string& time);
std::string getShowFirstSignTime();
void setLocalAddFriendsData(const FriendRequests& requests);
FriendRequests getLocalAddFriendsData();
// The first generation's, finished or skipped.
void setTutorialDone();
bool isTutorialDone();
// The result of a duel at the shooting range that the server hasn't settled yet.
void setOpenDuel(std::optional<int> levels);
std::optional<int> getOpenDuel();
// The leaderboard types and raid ids that were open when last seen.
void setLockRankInfo(const std::vector<int>& boards);
std::vector<int> getLockRankInfo();
// Kept as it is given; null when there is none.
void setWeaponTips(const Json& document);
Json getWeaponTips();

// --- For the whole device.
// Marks a system notice as seen; the getter tells whether it was.
void setSystemNotice(int id);
bool getSystemNotice(int id);
void setShowDungeonTips(bool show);
bool isShowDungeonTips();
void setShowTeamDungeonTips(bool show);
bool isShowTeamDungeonTips();
void closeFirstShowSkin();
bool firstShowSkin();
void OffAutoFragmentBoxTips();
bool AutoFragmentBoxTips();
// The battle's chat button shows its tip until it is tapped.
void ClickMsgButton();
bool IsShowClickMsgButtonTips();
void setClickTeam(bool clicked);
// The team button's tip is retired: it counts as tapped whatever is stored.
bool getClickTeam();
void setClickIntensify(bool clicked);
bool getClickIntensify();
void setClickMyTeamInfo(bool clicked);
bool getClickMyTeamInfo();
// Documents kept as they are given; null when there is none.
void setWeaponsData(const Json& document);
Json getWeaponsData();
Json getWeaponInfoList();
// Dispatches SHOW_WEAPON_DESC_RED.
void setNewWeaponInfoList(bool isNew);
bool isNewWeaponInfoList();
void setConfigFilesMD5(const std::vector<ConfigFileDigest>& files);
std::vector<ConfigFileDigest> getConfigFilesMD5();

} // namespace GameInfo
