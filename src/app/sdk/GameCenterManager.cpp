#include "app/sdk/GameCenterManager.h"

#include "engine/Log.h"
#include "host/Accounts.h"

void GameCenterManager::loginGameCenter(std::function<void(const std::string&)> loginCallBack) {
    // The id logs its owner in, so it stays out of the log.
    const auto answer = [callback = std::move(loginCallBack)](const std::string& playerId) {
        logInfo("[GameCenterManager] signed in: {}", playerId != Host::SignInFailed);
        if (callback) callback(playerId);
    };
    if (!Host::accounts().authPlayer(answer)) answer(std::string(Host::SignInFailed));
}
