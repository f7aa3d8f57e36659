// The request that makes an account, for the login layer and the registration views.
#pragma once

#include <string_view>

#include "app/messages_cn/login/LoginMessages.h"

namespace Registration {

// With the stored credentials, no name and sex 1.
CG_REGISTER request();
// Adds the credentials of the phone login, and leaves the name to the server.
void sendAutomatic();
// Keeps the new account's id where GameInfo's account type says.
void storeId(const GC_REGISTER_SUCCESS& reply);
// Whether a character lies beyond the Basic Multilingual Plane; no name may hold one.
bool hasEmoji(std::string_view name);

} // namespace Registration
