#include "app/sdk/GameCenterManager.h"

#include "engine/Log.h"
#include "host/Accounts.h"

void GameCenterManager::loginGameCenter(std::function<void(const std::string&)> loginCallBack) {
    // Whoever knows the id can log in with it, so it stays out of the log.
    const auto answer = [callback = std::move(loginCallBack)](const std::string& playerId) {
        logInfo("[GameCenterManager] signed in: {}", playerId != Host::SignInFailed);
        if (callback) callback(playerId);
    };
    if (!Host::accounts().authPlayer(answer)) answer(std::string(Host::SignInFailed));
}
