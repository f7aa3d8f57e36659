// The match manager's share in the player's account.
#include "app/manager/GameManager.h"
#include "app/manager/SceneResources.h"
#include "app/scenes/LoadScene.h"
#include "app/utility/GameInfo.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "host/Accounts.h"

namespace {
void delAuthorize(umSharePlatform platform) {
    Host::accounts().revoke(platform, [](umSharePlatform, Host::ShareStatus status, const std::string&) {
        logInfo("[GameManager] authorisation revoked with status {}", static_cast<int>(status));
    });
}

void forgetLogin() {
    GameInfo::setWeChatBoundID("");
    const std::string channel = GameInfo::getChannel();
    if (channel == "qq") delAuthorize(umSharePlatform::QQ);
    if (channel == "wechat") delAuthorize(umSharePlatform::WEIXIN);
    if (channel == "sdk_jg") GameInfo::setLocalLoginToken("");
    GameInfo::setAutoLogin(false);
}
} // namespace

// The profile with its session token and the per-login modules go when the loading scene resets the modules.
void GameManager::logout(int isActive) {
    GameInfo::setPlatformId({});
    if (isActive == 1) forgetLogin();
    DataManager::releaseMainSceneResources();
    Director::replaceScene(LoadScene::create());
}
