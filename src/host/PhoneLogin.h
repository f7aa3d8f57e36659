// The SDK of the phone-number login: one-click login through the carrier, and codes by SMS.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "host/Host.h"

namespace Host {

// The SDK may report other numbers too; they are all failures.
enum class PhoneLoginCode {
    Token = 2000,
    TokenAgain = 2005,
    SmsSent = 3000,
    InvalidNumber = 3002,
    Login = 6000,
    PreLogin = 7000,
    Initialised = 8000,
};

class PhoneLogin {
public:
    // `content` is the login token for `login` and the message id for `sms`.
    using Callback = std::function<void(PhoneLoginCode code, const std::string& content)>;
    using WebCallback = std::function<void(const std::string& body)>;

    struct Callbacks {
        Callback init;
        Callback token;
        Callback preLogin;
        Callback login;
        Callback sms;
    };

    virtual ~PhoneLogin() = default;

    virtual bool init(const std::string& appKey, Callbacks callbacks) = 0;
    // Whether the present network allows the one-click login.
    virtual std::optional<bool> checkVerifyEnable() = 0;
    // `interval` is the time-out in seconds; only iOS heeds it.
    virtual bool getToken(int interval) = 0;
    virtual bool preLogin(int interval) = 0;
    // Shows the SDK's authorization page.
    virtual bool loginAuth() = 0;
    virtual bool getSmsCode(const std::string& number, const std::string& templateId, const std::string& signId) = 0;

    virtual std::optional<std::string> EncodeToken(const std::string& text) = 0;
    // The login check made by the Android host instead of the client: four values for a token, six for an SMS code.
    virtual bool SendJVHttpGet(const std::vector<std::string>& values, WebCallback ok, WebCallback fail) = 0;
    virtual bool SendJVHttpGetVerify(const std::vector<std::string>& values, WebCallback ok, WebCallback fail) = 0;
};

} // namespace Host
