#include "app/sdk/JVAuthorization.h"

#include "Settings.h"
#include "app/events/PlayerEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/sdk/LoginWays.h"
#include "app/utility/AccountWeb.h"
#include "app/utility/GameInfo.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "engine/Scheduler.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/PhoneLoginDialog.h"
#include "host/PhoneLogin.h"

namespace JVAuthorization {
namespace {
using Code = Host::PhoneLoginCode;

constexpr int Interval = 3;
constexpr float PauseToAskAgain = 1; // in seconds

struct State {
    bool isInit = false;
    bool isEasyLogin = false; // a one-click login waits for the SDK's answer
    bool isGetToken = false;  // the one-click login is ready
    Connection tokenAgain;
};

State& state() { return Modules::lasting<State>(); }

void initCallBack(Code code, const std::string&) {
    logInfo("[JVAuthorization] init: {}", static_cast<int>(code));
    if ((Platform::isIos() || code == Code::Initialised) && checkVerifyEnable()) getToken();
}

void getTokenCallBack(Code code, const std::string&) {
    logInfo("[JVAuthorization] token: {}", static_cast<int>(code));
    // The SDK may answer before `getToken` returns, over and over, so the next try waits.
    if (code == Code::TokenAgain) {
        state().tokenAgain = Scheduler::once(PauseToAskAgain, getToken);
        return;
    }
    if (code != Code::Token) return;
    state().isGetToken = true;
    preLogin();
}

void preLoginCallBack(Code code, const std::string&) {
    logInfo("[JVAuthorization] pre-login: {}", static_cast<int>(code));
}

void autoLoginCallBack(Code code, const std::string& token) {
    logInfo("[JVAuthorization] login: {}", static_cast<int>(code));
    GameInfo::isSendNative(false);
    state().isEasyLogin = false;
    if (code != Code::Login) return;
    const PhoneLoginCheck check{
        .token = token, .externs = GameInfo::getDeviceId(), .platform = std::string(Platform::name())};
    JVAuthorizationSendWeb(check, [token](const std::string& body) {
        GameInfo::setPlatformJVAccess_token(token);
        const std::string verdict = Json::parse(body).value_or(Json())["code"].toText();
        if (verdict != "0" && verdict != "1") return Toast::show(PhoneLoginFailed);
        EventManager::dispatchEvent(JV_SNED_LOGIN_MESSAGE{.loginType = LoginType::OneClick});
    });
}

void getSMSCodeCallBack(Code code, const std::string& messageId) {
    logInfo("[JVAuthorization] SMS: {}", static_cast<int>(code));
    if (code == Code::SmsSent) EventManager::dispatchEvent(JV_GET_SMSCODE_CALLBACK{.content = messageId});
}
} // namespace

void init() {
    if (std::exchange(state().isInit, true)) return;
    Host::phoneLogin().init(Platform::isIos() ? Settings::current().phoneLoginAppKey : "",
                            {.init = initCallBack,
                             .token = getTokenCallBack,
                             .preLogin = preLoginCallBack,
                             .login = autoLoginCallBack,
                             .sms = getSMSCodeCallBack});
}

bool checkVerifyEnable() { return Host::phoneLogin().checkVerifyEnable().value_or(false); }
void getToken() { Host::phoneLogin().getToken(Interval); }
void preLogin() { Host::phoneLogin().preLogin(Interval); }
bool easyLogin() { return Host::phoneLogin().loginAuth(); }

bool getSmsCode(const std::string& number) {
    return Host::phoneLogin().getSmsCode(number, Settings::current().smsTemplateId, Settings::current().smsSignId);
}

void OnClickEasyLogin() {
    if (state().isGetToken) {
        if (std::exchange(state().isEasyLogin, true) || easyLogin()) return;
        state().isEasyLogin = false;
    }
    Popup::Enqueue(PhoneLoginDialog::Create());
}

} // namespace JVAuthorization

bool isMobileNumber(std::string_view text) {
    return text.size() == 11 && text.find_first_not_of("0123456789") == text.npos && text[0] == '1' && text[1] >= '3' &&
           text[1] <= '8';
}
