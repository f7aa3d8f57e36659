#include "app/utility/UserInfo.h"

#include "app/events/LobbyEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/MatchRecords.h"
#include "app/messages_cn/Plausible.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "engine/Modules.h"
#include "game/ClientConfig.h"

int convertTime(int64_t seconds) {
    const double days = std::floor(static_cast<double>(seconds) / 86400 + 0.5);
    return static_cast<int>(std::clamp<double>(days, -MostPlausible, MostPlausible));
}

namespace UserInfo {
namespace {

using EventManager::dispatchEvent;

constexpr int DebugMatchTimes = 5;
constexpr int IntegralTicketType = 27;
constexpr int GoldTicketType = 28;
constexpr int SilverTicketType = 29;

struct State {
    int64_t userId = 0;
    std::string name;
    std::string signature;
    std::string photo;
    int sex = 0;
    std::string city;
    std::string invitationCode;
    bool newPlayer = false;
    int boundState = 0;
    int tempBoundState = 0;
    bool validated = false;
    int boundly = 0;
    bool feedback = false;
    bool activityPending = true;
    int matchTimes = 0;
    MyTeamInfo myTeamInfo;
    bool shootingGuide = false;
    int level = 0;
    int exp = 0;
    int maxExp = 0;
    int cups = 0;
    int lastCups = 0;
    int64_t force = 0;
    int64_t gold = 0;
    int64_t gems = 0;
    int64_t fungible = 0;
    int64_t ore = 0;
    int medicine = 0;
    int integralTickets = 0;
    int goldTickets = 0;
    int silverTickets = 0;
    int vipLevel = 0;
    int64_t totalPay = 0;
    int monthlyCardDays = 0;
    int weekCardDays = 0;
    int luckyFreeTimes = 0;
    int weaponId = 10006;
    int weaponLevel = 0;
    int skinId = 0;
    std::vector<int> ownSkins;
    int heroId = 0;
    std::vector<int> dances;
    record::PlayerCombatInfo userData;
    int maxRaidsId = 0;
    int raidsLv = 0;
    std::vector<record::RaidsInfo> raidsInfo;
    int season = 0;
    int seasonLevel = 0;
    int seasonExp = 0;
    int seasonExpMax = 0;
    int64_t seasonStart = 0;
    int64_t seasonEnd = 0;
    std::vector<record::Mail> mail;
    bool unreadMail = false;
    std::string tempToken;
    std::string token;
};
State& state() { return Modules::get<State>(); }

} // namespace

void setUserId(int64_t userId) { state().userId = userId; }
int64_t getUserId() { return state().userId; }

void setUserName(const std::string& name) {
    state().name = name;
    dispatchEvent(CHANGE_NAME{});
}
const std::string& getUserName() { return state().name; }

void setSignature(const std::string& signature) { state().signature = signature; }
const std::string& getSignature() { return state().signature; }

void setPhoto(const std::string& photo) { state().photo = photo; }
const std::string& getPhoto() { return state().photo; }

void setSex(int sex) { state().sex = sex; }
int sex() { return state().sex; }

void setCity(const std::string& city) { state().city = city; }
const std::string& city() { return state().city; }

void setInvitationCode(const std::string& invitationCode) { state().invitationCode = invitationCode; }
const std::string& getInvitationCode() { return state().invitationCode; }

void setIsNewPlayer(bool newPlayer) { state().newPlayer = newPlayer; }
bool isNewPlayer() { return state().newPlayer; }

void setUserBoundState(int boundState) { state().boundState = boundState; }
int getUserBoundState() { return state().boundState; }

void setTempBoundState(int tempBoundState) { state().tempBoundState = tempBoundState; }
int tempBoundState() { return state().tempBoundState; }

void setIsValidate(bool validated) { state().validated = validated; }
bool getIsValidate() { return state().validated; }

void setBoundly(int boundly) { state().boundly = boundly; }
int getBoundly() { return state().boundly; }

void setFeedback(int newFeedBack) {
    state().feedback = newFeedBack == 1;
    dispatchEvent(FEEDBACK_STATE{});
}
bool getFeedback() { return state().feedback; }

void setActivityDailog(bool activityPending) { state().activityPending = activityPending; }
bool isActivityDailog() { return state().activityPending; }

void setmatchTimes(int times) { state().matchTimes = G_ClientConfig::IsDebug() ? DebugMatchTimes : times; }
int getmatchTimes() { return state().matchTimes; }

void setMyTeamInfo(const MyTeamInfo& myTeamInfo) { state().myTeamInfo = myTeamInfo; }
const MyTeamInfo& getMyTeamInfo() { return state().myTeamInfo; }

void SetShootingGuide(int rodeoGuid) { state().shootingGuide |= rodeoGuid == 1; }
bool ShootingGuide() { return state().shootingGuide; }

std::optional<std::string> getTextByKey(std::string_view key) {
    if (key != "NickName") return std::nullopt;
    return state().name;
}

void setLevel(int level) {
    state().level = level;
    dispatchEvent(CHANGE_EXP{});
}
int getLevel() { return state().level; }

void setExp(int exp) {
    state().exp = exp;
    dispatchEvent(CHANGE_EXP{});
}
int getExp() { return state().exp; }

void setMaxExp(int maxExp) { state().maxExp = maxExp; }
int getMaxExp() { return state().maxExp; }

void setCups(int cups) { state().cups = cups; }
int getCups() { return state().cups; }

void setLastCups(int lastCups) { state().lastCups = lastCups; }
int getLastCups() { return state().lastCups; }

void SetForce(int64_t force) {
    const int64_t old = state().force;
    if (force > old) dispatchEvent(ForceShowUp{.oldForce = old, .newForce = force, .up = force - old});
    dispatchEvent(ForceChange{.newForce = force});
    state().force = force;
}
int64_t Force() { return state().force; }

void setUserGold(int64_t gold) {
    state().gold = gold;
    dispatchEvent(CHANGE_GOLD{.needAnimation = true});
}
int64_t getUserGold() { return state().gold; }
void addUserGold(int64_t delta) { setUserGold(getUserGold() + delta); }

void setUserGem(int64_t gems) {
    state().gems = gems;
    dispatchEvent(CHANGE_GEM{});
}
int64_t getUserGem() { return state().gems; }
void addUserGem(int64_t delta) { setUserGem(getUserGem() + delta); }

void setUserFungible(int64_t fungible) {
    state().fungible = fungible;
    dispatchEvent(CHANGE_FUNGIBLE{});
}
int64_t getUserFungible() { return state().fungible; }
void addUserFungible(int64_t delta) { setUserFungible(getUserFungible() + delta); }

void setOre(int64_t ore) {
    state().ore = ore;
    dispatchEvent(CHANGE_ORE{.needAnimation = true});
}
int64_t getOre() { return state().ore; }
void addOre(int64_t delta) { setOre(getOre() + delta); }

void setMedicine(int medicine) {
    state().medicine = medicine;
    dispatchEvent(CHANGE_MEDICINE{.needAnimation = true});
}
int getMedicine() { return state().medicine; }
void addMedicine(int delta) { setMedicine(getMedicine() + delta); }

void SetIntegralTicket(int integralTickets) {
    state().integralTickets = integralTickets;
    dispatchEvent(CCY_CHANGE{.number = integralTickets, .type = IntegralTicketType});
}
int IntegralTicket() { return state().integralTickets; }

void SetGoldTicket(int goldTickets) {
    state().goldTickets = goldTickets;
    dispatchEvent(CCY_CHANGE{.number = goldTickets, .type = GoldTicketType});
}
int GoldTicket() { return state().goldTickets; }

void SetSilverTicket(int silverTickets) {
    state().silverTickets = silverTickets;
    dispatchEvent(CCY_CHANGE{.number = silverTickets, .type = SilverTicketType});
}
int SilverTicket() { return state().silverTickets; }

void setVipLevel(int vipLevel) {
    state().vipLevel = vipLevel;
    dispatchEvent(UPDATE_VIP_LV{.vip = vipLevel});
}
int getVipLevel() { return state().vipLevel; }

void setTotalPay(int64_t totalPay) {
    state().totalPay = totalPay;
    dispatchEvent(UPDATE_TOTALPAY{.totalPay = totalPay});
}
int64_t getTotalPay() { return state().totalPay; }

void setMonthlyCardDays(int64_t seconds) {
    state().monthlyCardDays = convertTime(seconds);
    dispatchEvent(UPDATE_MONTHLY_DAYS{.days = seconds});
}
int getMonthlyCardDays() { return state().monthlyCardDays; }

void setWeekCardDays(int64_t seconds) {
    state().weekCardDays = convertTime(seconds);
    dispatchEvent(UPDATE_WEEK_DAYS{.days = seconds});
}
int getWeekCardDays() { return state().weekCardDays; }

void setLuckyFreeTimes(int luckyFreeTimes) {
    state().luckyFreeTimes = luckyFreeTimes;
    dispatchEvent(SHOW_MAIN_RED{.type = "luckdraw"});
}
int getLuckyFreeTimes() { return state().luckyFreeTimes; }

void setEquipWeaponId(int weaponId) { state().weaponId = weaponId; }
int getEquipWeaponId() { return state().weaponId; }

void setEquipWeaponLevel(int weaponLevel) { state().weaponLevel = weaponLevel; }
int getEquipWeaponLevel() { return state().weaponLevel; }

void setEquipSkin(int skinId) { state().skinId = skinId; }
int getEquipSkin() { return state().skinId; }

void setOwnSkins(const std::vector<int>& ownSkins) { state().ownSkins = ownSkins; }
const std::vector<int>& getOwnSkins() { return state().ownSkins; }

void setHeroId(int heroId) { state().heroId = heroId; }
int getHeroId() { return state().heroId; }

void setDances(const std::vector<int>& dances) { state().dances = dances; }
const std::vector<int>& getDances() { return state().dances; }

void setUserData(const record::PlayerCombatInfo& userData) { state().userData = userData; }
const record::PlayerCombatInfo& getUserData() { return state().userData; }

Vec2 getBirthPosition() { return {state().userData.x, state().userData.y}; }

void setMaxRaidsId(int maxRaidsId) { state().maxRaidsId = maxRaidsId; }
int getMaxRaidsId() { return state().maxRaidsId; }

void setRaidsLv(int raidsLv) { state().raidsLv = raidsLv; }
int RaidsLv() { return state().raidsLv; }

void setRaidsInfo(const std::vector<record::RaidsInfo>& raidsInfo) { state().raidsInfo = raidsInfo; }
const std::vector<record::RaidsInfo>& getRaidsInfo() { return state().raidsInfo; }

void setCurrSeason(int season) { state().season = season; }
int getCurrSeason() { return state().season; }

void setSeasonLevel(int seasonLevel) { state().seasonLevel = seasonLevel; }
int getSeasonLevel() { return state().seasonLevel; }

void setSeasonExp(int seasonExp) { state().seasonExp = seasonExp; }
int getSeasonExp() { return state().seasonExp; }

void setSeasonExpMax(int seasonExpMax) { state().seasonExpMax = seasonExpMax; }
int getSeasonExpMax() { return state().seasonExpMax; }

void setSeasonStart(int64_t seasonStart) { state().seasonStart = seasonStart; }
int64_t getSeasonStart() { return state().seasonStart; }

void setSeasonEnd(int64_t seasonEnd) { state().seasonEnd = seasonEnd; }
int64_t getSeasonEnd() { return state().seasonEnd; }

void setMailList(std::vector<record::Mail> list, bool isNotSort) {
    if (!isNotSort) {
        std::stable_sort(list.begin(), list.end(), [](const record::Mail& a, const record::Mail& b) {
            return std::pair(a.readState == 0, a.id) > std::pair(b.readState == 0, b.id);
        });
    }
    state().unreadMail = std::ranges::any_of(list, [](const record::Mail& mail) { return mail.readState == 0; });
    state().mail = std::move(list);
}
const std::vector<record::Mail>& getMailList() { return state().mail; }
bool ckeckHaveReadedMail() {
    return std::any_of(state().mail.begin(), state().mail.end(),
                       [](const record::Mail& mail) { return mail.readState == 1; });
}
void setNoReadMail(bool unread, bool isSend) {
    state().unreadMail = unread;
    if (isSend) SendCG_MAIL_LIST();
}
bool isNoReadMail() { return state().unreadMail; }

void setTempUserToken(const std::string& token) { state().tempToken = token; }
void updateUserToken() { state().token = state().tempToken; }
const std::string& getUserToken() { return state().token; }
void cleanUserToken() {
    state().tempToken.clear();
    state().token.clear();
}

} // namespace UserInfo
