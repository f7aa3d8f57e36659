// Signing in with an account of the platform: Google, Game Center, and WeChat and QQ through the share SDK.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "host/Host.h"
#include "host/ShareSdk.h"

namespace Host {

// What Google and Game Center give instead of an id if signing in has failed.
constexpr std::string_view SignInFailed = "-1";

// WeChat and QQ spell the token's key differently; either may be absent.
struct Authorization {
    std::string openid;
    std::optional<std::string> accessToken;
    std::optional<std::string> access_token;
    std::string refresh_token;
};

class Accounts {
public:
    using IdCallback = std::function<void(const std::string& id)>;
    using AuthCallback = std::function<void(umSharePlatform, ShareStatus, const Authorization&)>;

    virtual ~Accounts() = default;

    virtual std::optional<bool> supportGoogleService() = 0;
    virtual bool signInSilently(IdCallback callback) = 0;
    virtual bool startSignOutIntent() = 0;

    // Game Center.
    virtual bool authPlayer(IdCallback callback) = 0;

    virtual std::optional<bool> isWXAppInstalled() = 0;
    virtual bool regToWx(const std::string& appId) = 0;
    virtual bool authorize(umSharePlatform platform, AuthCallback callback) = 0;
    virtual bool revoke(umSharePlatform platform, ShareCallback callback) = 0;
};

} // namespace Host
