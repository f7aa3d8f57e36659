#include "app/scenes/LoginReply.h"

#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/task/TaskDataManager.h"
#include "app/layer/vip/data/VipModule.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/sdk/LoginWays.h"
#include "app/utility/AccountWeb.h"
#include "app/utility/GameInfo.h"
#include "app/utility/TextTools.h"
#include "app/utility/UserInfo.h"
#include "engine/Json.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/level/LevelViewModule.h"
#include "varogame/Globe.h"

namespace {
constexpr int MatchTimes = 5;

// The reply says nothing about the season.
void forgetSeason() {
    UserInfo::setCurrSeason(0);
    UserInfo::setSeasonLevel(0);
    UserInfo::setSeasonExp(0);
    UserInfo::setSeasonExpMax(0);
    UserInfo::setSeasonStart(0);
    UserInfo::setSeasonEnd(0);
}
} // namespace

void LoginReply::storeBasics(const GC_REQUEST_LOGIN& reply) {
    const record::UserInfo& player = reply.userInfo;
    UserInfo::setTempUserToken(reply.token);
    UserInfo::updateUserToken();
    UserInfo::setUserId(player.userId);
    UserInfo::setUserName(player.nickName);
    UserInfo::setPhoto(player.photo);
    UserInfo::setUserGold(player.gold);
    UserInfo::setUserGem(player.gems);
    UserInfo::SetForce(player.force);
    UserInfo::setMedicine(player.relivePot);
    UserInfo::setIsNewPlayer(player.isNewPlayer == 1);
    UserInfo::setmatchTimes(MatchTimes);
}

void LoginReply::storeDetails(const GC_REQUEST_LOGIN& reply) {
    const record::UserInfo& player = reply.userInfo;
    UserInfo::setFeedback(reply.newFeedBack);
    UserInfo::setUserBoundState(reply.isBounded);
    UserInfo::setInvitationCode(createInvitationCode(player.userId));
    UserInfo::setSignature(player.signature);
    UserInfo::setLevel(player.level);
    UserInfo::setExp(player.exp);
    UserInfo::setMaxExp(player.maxExp);
    UserInfo::setEquipWeaponId(player.equipWeaponId);
    UserInfo::setEquipWeaponLevel(player.equipWeaponLevel);
    UserInfo::setEquipSkin(player.equipSkinId);
    UserInfo::setUserFungible(player.fungible);
    UserInfo::setVipLevel(player.vipLevel);
    UserInfo::setTotalPay(player.totalPay);
    GetVipInstance(); // creates the module, which follows the level from now on
    UserInfo::setMonthlyCardDays(player.monthLimit);
    UserInfo::setWeekCardDays(player.weekLimit);
    UserInfo::setLuckyFreeTimes(player.luckyFreeTimes);
    UserInfo::setRaidsLv(player.maxRaidsLv);
    UserInfo::setCity(player.city);
    UserInfo::setActivityDailog(true);
    forgetSeason();
    UserInfo::setCups(player.cups);
    UserInfo::SetShootingGuide(reply.rodeoGuid);
    UserInfo::setBoundly(reply.bound_ly);
}

void LoginReply::startFeatures(const GC_REQUEST_LOGIN& reply) {
    const record::UserInfo& player = reply.userInfo;
    UserInfo::setMyTeamInfo({.aimRaidsId = player.aimRaidsId,
                             .rewardsId = player.rewardsId,
                             .enounce = player.enounce,
                             .sendBarrage = player.sendBarrage});
    SkinDataManager::getInstance().initData(player.ownedWeapons);
    BattleCaDataManager::getInstance().initData();
    BattleCaDataManager::getInstance().initHeroSkinData(player.ownedHeros);
    // Creates the manager, which follows the tasks and unlocked weapons from now on.
    TaskDataManager::getInstance();
    LevelViewModule::get().SetData(reply);
    LuckDrawDataManager::getInstance();
    PropsIconCache::Reload();
}

void LoginReply::fetchEquipment(std::function<void()> onComplete) {
    const auto module = EquipModule::Create();
    Globe::set(module);
    module->RegisterGetListEvent(std::move(onComplete));
    module->GetList();
}

void LoginReply::fetchLocalLoginToken() {
    if (GameInfo::getSdklogintype() != SdkLoginType::Phone || !GameInfo::getLocalLoginToken().empty()) return;
    const int64_t userId = UserInfo::getUserId();
    JVAuthorizationGetLocalLoginToken({.userId = userId}, [userId](const std::string& body) {
        const Json answer = Json::parse(body).value_or(Json());
        // A player who has logged out in the meantime must not be logged in again by this token.
        if (answer["code"].toText() != "1" || UserInfo::getUserId() != userId) return;
        GameInfo::setLocalLoginToken(answer["Token"].asString());
    });
}
