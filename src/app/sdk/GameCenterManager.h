// Signing in to Game Center, on iOS.
#pragma once

#include <functional>
#include <string>

namespace GameCenterManager {

// The callback hears the player's id once, or "-1" when that fails.
void loginGameCenter(std::function<void(const std::string& playerId)> loginCallBack = {});
inline void bindGameCenter() { loginGameCenter(); }

} // namespace GameCenterManager
