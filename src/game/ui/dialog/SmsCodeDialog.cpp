#include "game/ui/dialog/SmsCodeDialog.h"

#include "app/events/PlayerEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/sdk/JVAuthorization.h"
#include "app/sdk/LoginWays.h"
#include "app/utility/AccountWeb.h"
#include "app/utility/GameInfo.h"
#include "engine/Clock.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Platform.h"
#include "game/ui/dialog/FormField.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr const char* GetCode = "获取验证码";
constexpr const char* WrongNumber = "请输入正确的手机号";
} // namespace

SmsCodeDialog::SmsCodeDialog(const Params& params) : _countdown(params.countdown) {
    InitRoot();
    AddBg({}, params.size);
    AddTitlePicture(params.titlePicture);
    AddClose();
    const float codeY = params.formY - 40;
    _phoneBox = _AddField("手机号", {-170, params.formY + 40}, 440, 11, true);
    _codeBox = _AddField("验证码", {-170, codeY}, 230, 6, false);
    _getCodeButton = AddToRoot(ButtonFactory::createNormalBlueLabelButton(
                                   {196, 62}, GetCode, [this] { _OnClickGetCode(); }, 24),
                               {.at = Vec2{172, codeY}, .name = "getCode"});
    AddAgreeButton(params.agreeText, [this](Dialog&) { _Verify(); });
    listen<JV_GET_SMSCODE_CALLBACK>(this, [this](const JV_GET_SMSCODE_CALLBACK& event) { _msgID = event.content; });
    scheduleUpdate([this](float) { _OnUpdate(); });
}

std::shared_ptr<InputPanel> SmsCodeDialog::_AddField(const LocalText& caption, Vec2 left, float width, size_t length,
                                                     bool isPhone) {
    AddToRoot(label(caption, Style::Body), {.at = left - Vec2{16, 0}, .anchor = Anchor::Right});
    return AddToRoot(createFormField({.width = width,
                                      .fontSize = 22,
                                      .maxLength = length,
                                      .keyboard = isPhone ? EditBox::Keyboard::Phone : EditBox::Keyboard::Number}),
                     {.at = left, .anchor = Anchor::Left, .name = isPhone ? "phoneBox" : "codeBox"});
}

void SmsCodeDialog::_OnClickGetCode() {
    const std::string& number = _phoneBox->getText();
    if (number.empty()) return Toast::show("手机号不能为空");
    if (!isMobileNumber(number)) return Toast::show(WrongNumber);
    if (!JVAuthorization::getSmsCode(number)) return Toast::show("SmsUnavailable");
    _countdownTime = _countdown - 1;
    _tempTime = Clock::now();
    _ShowCountdown();
}

void SmsCodeDialog::_OnUpdate() {
    if (_countdownTime <= 0 || Clock::now() - _tempTime < 1) return;
    _tempTime += 1;
    --_countdownTime;
    _ShowCountdown();
}

void SmsCodeDialog::_ShowCountdown() {
    _getCodeButton->setEnabled(_countdownTime <= 0);
    const bool waiting = _countdownTime > 0;
    _getCodeButton->setMyString(waiting ? LocalText("{1}s重新获取", {_countdownTime}) : LocalText(GetCode));
}

void SmsCodeDialog::_Verify() {
    const std::string number = _phoneBox->getText();
    if (number.empty() || _codeBox->getText().empty()) return Toast::show("手机号或验证码不能为空");
    if (!isMobileNumber(number)) return Toast::show(WrongNumber);
    if (_msgID.empty()) return Toast::show(PhoneLoginFailed);
    JVAuthorizationSendWebVerify({.iphone = number,
                                  .token = _codeBox->getText(),
                                  .externs = GameInfo::getDeviceId(),
                                  .messageId = _msgID,
                                  .platform = std::string(Platform::name())},
                                 [dialog = Weak<SmsCodeDialog>(this), number](const std::string& body) {
                                     if (dialog && dialog->isOnStage()) dialog->_OnReply(number, body);
                                 });
}

void SmsCodeDialog::_OnReply(const std::string& number, const std::string& body) {
    const std::string code = Json::parse(body).value_or(Json())["code"].toText();
    logInfo("[{}] the check answered {:.8}", Name(), code);
    if (code != "0" && code != "1" && code != "2") return Toast::show(PhoneLoginFailed);
    _msgID.clear();
    _OnVerified(number);
    OnClose();
}
