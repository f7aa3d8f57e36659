// The share SDK's constants, common to signing in and to sharing.
#pragma once

#include <functional>
#include <string>

// The SDK has two names for a WeChat chat.
enum class umSharePlatform { Sina = 0, WechatSession = 2, WEIXIN = 2, WechatCircle = 3, QQ = 4 };

namespace Host {

// The SDK may report other numbers too.
enum class ShareStatus { Cancelled = -1, Error = 0, Ok = 200, Started = 201 };

// A share reports `Started` first and its outcome later.
using ShareCallback = std::function<void(umSharePlatform, ShareStatus, const std::string& errorMsg)>;

} // namespace Host
