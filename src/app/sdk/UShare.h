// The share SDK: authorization with WeChat and QQ, and its share board.
#pragma once

#include <functional>

#include "host/Accounts.h"

namespace UShare {

using Authorized = std::function<void(const Host::Authorization& data, umSharePlatform platform)>;

// Shows the loading sign until the SDK answers. `onFailure` runs after an error or a cancellation, and when the
// platform's application isn't installed. A new authorization replaces one that is still waiting.
void OAuth(umSharePlatform platform, Authorized callback, std::function<void()> onFailure = {});
// Gives an authorization that is still running 20 seconds to end. Called as soon as the player is back from the
// platform's application; the answer may still come later.
void limitWait();
void authCallback(umSharePlatform platform, Host::ShareStatus stCode, const Host::Authorization& data);
void delAuthorize(umSharePlatform platform);
// On phones only.
void share();

} // namespace UShare
