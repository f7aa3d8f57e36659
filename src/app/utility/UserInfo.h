// The logged-in player's profile, in memory only. The setters of values that screens show announce every call on the
// event bus (app/events/PlayerEvents.h). A value that was never set reads as 0 or "".
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"

namespace record {
struct Mail;
struct PlayerCombatInfo;
struct RaidsInfo;
} // namespace record

// Seconds as whole days; half a day counts as one.
int convertTime(int64_t seconds);

// What the player's team is looking for.
struct MyTeamInfo {
    int aimRaidsId = 0;
    int rewardsId = 0;
    std::string enounce;
    int sendBarrage = 0;
};

namespace UserInfo {

// --- Identity and account.
void setUserId(int64_t userId);
int64_t getUserId();
void setUserName(const std::string& name);
const std::string& getUserName();
void setSignature(const std::string& signature);
const std::string& getSignature();
void setPhoto(const std::string& photo);
const std::string& getPhoto();
// 1 male, anything else female.
void setSex(int sex);
int sex();
void setCity(const std::string& city);
const std::string& city();
void setInvitationCode(const std::string& invitationCode);
const std::string& getInvitationCode();
void setIsNewPlayer(bool newPlayer);
bool isNewPlayer();
// 0 not bound; 1 bound before the login; the channel of a binding made since then.
void setUserBoundState(int boundState);
int getUserBoundState();
// The channel of the binding under way: 1 WeChat, 2 QQ, 3 Game Center, 4 Google, 5 phone.
void setTempBoundState(int tempBoundState);
int tempBoundState();
void setIsValidate(bool validated);
bool getIsValidate();
// 1 when bound to the partner app.
void setBoundly(int boundly);
int getBoundly();
// 1 says that a reply of the customer service is waiting.
void setFeedback(int newFeedBack);
bool getFeedback();
void setActivityDailog(bool activityPending);
bool isActivityDailog();
// A debug build always stores 5.
void setmatchTimes(int times);
int getmatchTimes();
void setMyTeamInfo(const MyTeamInfo& myTeamInfo);
const MyTeamInfo& getMyTeamInfo();
// 1 marks the shooting range's guide as unfinished; nothing takes the mark back.
void SetShootingGuide(int rodeoGuid);
bool ShootingGuide();
// For "NickName" the nickname; nothing for any other key.
std::optional<std::string> getTextByKey(std::string_view key);

// --- Progress. The level is 0 before the login.
void setLevel(int level);
int getLevel();
void setExp(int exp);
int getExp();
void setMaxExp(int maxExp);
int getMaxExp();
void setCups(int cups);
int getCups();
void setLastCups(int lastCups);
int getLastCups();
// Combat power. Listeners of ForceShowUp and ForceChange still read the former value.
void SetForce(int64_t force);
int64_t Force();

// --- The purse. A negative `delta` spends.
void setUserGold(int64_t gold);
int64_t getUserGold();
void addUserGold(int64_t delta);
void setUserGem(int64_t gems);
int64_t getUserGem();
void addUserGem(int64_t delta);
// Tokens.
void setUserFungible(int64_t fungible);
int64_t getUserFungible();
void addUserFungible(int64_t delta);
void setOre(int64_t ore);
int64_t getOre();
void addOre(int64_t delta);
// Revive potions.
void setMedicine(int medicine);
int getMedicine();
void addMedicine(int delta);
void SetIntegralTicket(int integralTickets);
int IntegralTicket();
void SetGoldTicket(int goldTickets);
int GoldTicket();
void SetSilverTicket(int silverTickets);
int SilverTicket();
void setVipLevel(int vipLevel);
int getVipLevel();
void setTotalPay(int64_t totalPay);
int64_t getTotalPay();
// The setters take the seconds left, the getters return days.
void setMonthlyCardDays(int64_t seconds);
int getMonthlyCardDays();
void setWeekCardDays(int64_t seconds);
int getWeekCardDays();
void setLuckyFreeTimes(int luckyFreeTimes);
int getLuckyFreeTimes();

// --- Equipment and matches.
void setEquipWeaponId(int weaponId);
int getEquipWeaponId();
void setEquipWeaponLevel(int weaponLevel);
int getEquipWeaponLevel();
void setEquipSkin(int skinId);
int getEquipSkin();
void setOwnSkins(const std::vector<int>& ownSkins);
const std::vector<int>& getOwnSkins();
void setHeroId(int heroId);
int getHeroId();
void setDances(const std::vector<int>& dances);
const std::vector<int>& getDances();
// The player's own record at the start of a match.
void setUserData(const record::PlayerCombatInfo& userData);
const record::PlayerCombatInfo& getUserData();
Vec2 getBirthPosition();
void setMaxRaidsId(int maxRaidsId);
int getMaxRaidsId();
void setRaidsLv(int raidsLv);
int RaidsLv();
void setRaidsInfo(const std::vector<record::RaidsInfo>& raidsInfo);
const std::vector<record::RaidsInfo>& getRaidsInfo();

// --- The season.
void setCurrSeason(int season);
int getCurrSeason();
void setSeasonLevel(int seasonLevel);
int getSeasonLevel();
void setSeasonExp(int seasonExp);
int getSeasonExp();
void setSeasonExpMax(int seasonExpMax);
int getSeasonExpMax();
void setSeasonStart(int64_t seasonStart);
int64_t getSeasonStart();
void setSeasonEnd(int64_t seasonEnd);
int64_t getSeasonEnd();

// --- Mail.
// Sorts unread mail first, then the newest first, unless `isNotSort`.
void setMailList(std::vector<record::Mail> list, bool isNotSort = false);
const std::vector<record::Mail>& getMailList();
bool ckeckHaveReadedMail();
// With `isSend` it also asks the server for the list.
void setNoReadMail(bool unread, bool isSend = false);
bool isNoReadMail();

// --- The token that a reconnection presents. The temporary one counts once `updateUserToken` has taken it over.
void setTempUserToken(const std::string& token);
void updateUserToken();
const std::string& getUserToken();
void cleanUserToken();

} // namespace UserInfo
