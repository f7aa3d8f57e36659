// The phone-number login's SDK: one-click login through the carrier, and codes by SMS. JV_SNED_LOGIN_MESSAGE announces
// a login that the check service has confirmed, JV_GET_SMSCODE_CALLBACK a code that was sent.
#pragma once

#include <string>
#include <string_view>

namespace JVAuthorization {

// Acts once in the life of the process.
void init();
// Whether the present network allows the one-click login.
bool checkVerifyEnable();
void getToken();
void preLogin();
// Both return false when the SDK can't be asked.
bool easyLogin();
bool getSmsCode(const std::string& number);
// The phone button: the one-click login if it is ready, else the dialog that asks for a code.
void OnClickEasyLogin();

} // namespace JVAuthorization

// Eleven digits: 1, then 3 to 8, then any.
bool isMobileNumber(std::string_view text);
