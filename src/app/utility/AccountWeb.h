// The web calls of the phone-number login and of the partner app's player lookup. Each shows the busy sign and gives
// the reply's body unparsed; neither addresses nor replies may be logged, for they hold tokens.
#pragma once

#include <cstdint>
#include <string>

#include "app/utility/CustomHttp.h"

struct PhoneLoginCheck {
    std::string iphone;    // the phone number; for an SMS code only
    std::string token;     // of the one-click login, or the SMS code
    std::string externs;   // the device id
    std::string messageId; // for an SMS code only
    std::string platform;
};

struct LocalTokenRequest {
    int64_t userId = 0;
    int serverId = 1;
    int channel = 1;
};

// Checks a one-click token, and an SMS code.
void JVAuthorizationSendWeb(const PhoneLoginCheck& data, BodyCallback callBack);
void JVAuthorizationSendWebVerify(const PhoneLoginCheck& data, BodyCallback callBack);
void JVAuthorizationGetLocalLoginToken(const LocalTokenRequest& data, BodyCallback callBack);
// By the id as the player typed it.
void GetXingHeGamePlayerInfo(const std::string& userid, BodyCallback callBack);

// The same two checks, but made by the Android host.
void SendJVHttpGet(const std::string& url, const PhoneLoginCheck& data, BodyCallback callBack = {});
void SendJVHttpGetVerify(const std::string& url, const PhoneLoginCheck& data, BodyCallback callBack = {});
