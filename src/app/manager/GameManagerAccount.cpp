// The match manager's share in the player's account: the ways of logging in, and the logout.
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/SceneResources.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/scenes/LoadScene.h"
#include "app/sdk/GVoiceManager.h"
#include "app/sdk/LoginWays.h"
#include "app/sdk/UShare.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Platform.h"
#include "game/utility/Requests.h"
#include "host/Device.h"

namespace {
void storeTokenless(const std::string& channel, const std::string& boundId) {
    GameInfo::setChannel(channel);
    GameInfo::setBoundId(boundId);
    GameInfo::setPlatformAccess_token("");
}

void storeAuthorization(const std::string& channel, const Host::Authorization& data) {
    GameInfo::setChannel(channel);
    GameInfo::setPlatformId(data.openid);
    GameInfo::setPlatformAccess_token(data.accessToken.value_or(data.access_token.value_or("")));
}

void reportLogin(int type) { G_Utility::SendStatisticsEvent("login", Json::object({{"type", type}})); }

void sendPhoneLogin() {
    GameInfo::setSdklogintype(SdkLoginType::Phone);
    NetworkManager::sendLogin();
    reportLogin(GameInfo::getLoginType());
}

void sendStoredLogin(const std::string& channel) {
    GameInfo::setPlatformId(GameInfo::getPlatformId());
    GameInfo::setChannel(channel);
    NetworkManager::sendLogin();
}

void forgetLogin() {
    GameInfo::setWeChatBoundID("");
    const std::string channel = GameInfo::getChannel();
    if (channel == LoginChannel::QQ) UShare::delAuthorize(umSharePlatform::QQ);
    if (channel == LoginChannel::WeChat) UShare::delAuthorize(umSharePlatform::WEIXIN);
    if (channel == LoginChannel::Phone) GameInfo::setLocalLoginToken("");
    GameInfo::setAutoLogin(false);
}
} // namespace

void GameManager::visitorLogin(int boundIndex) {
    storeTokenless(LoginChannel::Visitor, "");
    GameInfo::setSdklogintype(SdkLoginType::Plain);
    NetworkManager::sendLogin(boundIndex);
}

void GameManager::gameCenterLogin(const std::string& playerId) {
    storeTokenless(LoginChannel::GameCenter, playerId);
    NetworkManager::sendLogin(BindChoice::GameCenter);
}

bool GameManager::oauthLogin(const Host::Authorization& data, umSharePlatform platform) {
    if (data.openid.empty()) {
        Toast::show(AuthorisationFailed);
        return false;
    }
    if (platform == umSharePlatform::QQ) storeAuthorization(LoginChannel::QQ, data);
    if (platform == umSharePlatform::WechatSession) {
        if (Platform::isAndroid()) {
            if (Host::accounts().isWXAppInstalled() == false) {
                Toast::show("登录失败, 未安装微信");
                return false;
            }
            Host::device().setLandscape();
        }
        storeAuthorization(LoginChannel::WeChat, data);
        GameInfo::setSdklogintype(SdkLoginType::WeChat);
        GameInfo::setPlatformRefresh_token(data.refresh_token);
        reportLogin(LoginType::WeChat);
    }
    NetworkManager::sendLogin();
    return true;
}

void GameManager::gamePhoneLogin(const std::string& playerId) {
    storeTokenless(LoginChannel::Phone, playerId);
    sendPhoneLogin();
}

void GameManager::localQuickLogin() {
    GameInfo::setBoundId("");
    GameInfo::setPlatformAccess_token("");
    GameInfo::setPlatformJVAccess_token("");
    GameInfo::setPhoneNumber("");
    sendPhoneLogin();
}

void GameManager::oauthBound(const Host::Authorization& data, umSharePlatform platform) {
    GameInfo::setPlatformId(data.openid);
    GameInfo::setPlatformRefresh_token(data.refresh_token);
    GameInfo::setPlatformAccess_token(data.access_token.value_or(""));
    if (platform == umSharePlatform::QQ) GameInfo::setChannel(LoginChannel::QQ);
    if (platform == umSharePlatform::WEIXIN) GameInfo::setChannel(LoginChannel::WeChat);
    SendCG_ACCOUNT_BOUND({.boundId = GameInfo::getBoundId(), .channel = GameInfo::getChannel()});
}

void GameManager::autoQQLogin() { sendStoredLogin(LoginChannel::QQ); }

void GameManager::autoWXLogin() {
    GameInfo::setSdklogintype(SdkLoginType::Plain);
    sendStoredLogin(LoginChannel::WeChat);
}

void GameManager::OAuthError() { UShare::limitWait(); }

void GameManager::regToWxAndroid() { Host::accounts().regToWx(GameInfo::getWXAppId()); }

bool GameManager::isSupportGoogleService() { return Host::accounts().supportGoogleService().value_or(false); }

void GameManager::googleLogin(std::function<void(const std::string&)> yesCallBack,
                              std::function<void()> cancelCallBack) {
    const bool asked = Host::accounts().signInSilently([=](const std::string& openId) {
        if (openId == Host::SignInFailed) return cancelCallBack();
        yesCallBack(openId);
    });
    if (!asked) cancelCallBack();
}

void GameManager::googleLogout() { Host::accounts().startSignOutIntent(); }

// The profile and the modules of this login are dropped when the loading scene resets the modules.
void GameManager::logout(int isActive) {
    // Otherwise a message of this very frame could still lead the player into a match after the logout.
    NetworkManager::leave();
    UserInfo::cleanUserToken();
    GameInfo::setPlatformId({});
    if (isActive == 1) forgetLogin();
    GameInfo::saveLocalData();
    GVoiceManager::leaveRoom();
    DataManager::releaseMainSceneResources();
    Director::replaceScene(LoadScene::create());
}
