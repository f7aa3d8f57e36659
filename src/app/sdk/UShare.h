// The share SDK: authorisation with WeChat and QQ, and its share board.
#pragma once

#include <functional>

#include "host/Accounts.h"

namespace UShare {

using Authorized = std::function<void(const Host::Authorization& data, umSharePlatform platform)>;

// Shows the loading sign until the SDK answers. `onFailure` hears an error, a cancellation, and that the platform's
// application isn't there. A new authorisation takes the place of one that is still waiting.
void OAuth(umSharePlatform platform, Authorized callback, std::function<void()> onFailure = {});
// Gives an authorisation that is still running 20 seconds to end. Called as soon as the player is back from the
// platform's application; the answer may still come later.
void limitWait();
void authCallback(umSharePlatform platform, Host::ShareStatus stCode, const Host::Authorization& data);
void delAuthorize(umSharePlatform platform);
// On phones only.
void share();

} // namespace UShare
