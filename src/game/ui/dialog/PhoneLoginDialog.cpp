#include "game/ui/dialog/PhoneLoginDialog.h"

#include "app/events/PlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/sdk/LoginWays.h"
#include "app/utility/GameInfo.h"

PhoneLoginDialog::PhoneLoginDialog()
    : SmsCodeDialog(
          {.titlePicture = "#dialog_login_text.png", .agreeText = "登录", .countdown = COUNTDOWNTIME, .formY = 30}) {}

void PhoneLoginDialog::OnClose() {
    GameInfo::isSendNative(false);
    Dialog::OnClose();
}

void PhoneLoginDialog::_OnVerified(const std::string& number) {
    GameInfo::setPhoneNumber(number);
    EventManager::dispatchEvent(JV_SNED_LOGIN_MESSAGE{.loginType = LoginType::SmsCode});
}
