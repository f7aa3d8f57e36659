// What the replies of the shooting range have in common.
#pragma once

#include "app/layer/Toast.h"
#include "engine/Log.h"

namespace ShootingReplies {

// Returns whether the server has refused. If so, it tells the player why, and logs the reason after `what`.
template <class Reply>
bool IsRefused(const Reply& reply, std::string_view what) {
    if (reply.errorMessage.empty()) return false;
    logError("[Shooting] {}: code {}, {}", what, reply.errorCode, reply.errorMessage);
    Toast::show(LocalText(reply.errorMessage));
    return true;
}

} // namespace ShootingReplies
