// The words and numbers by which the login request, the state file and the configuration name a way of logging in.
#pragma once

// The first four are also the login modes of the configuration document.
namespace LoginChannel {
inline constexpr const char* Visitor = "visitor";
inline constexpr const char* Phone = "sdk_jg";
inline constexpr const char* WeChat = "wechat";
inline constexpr const char* QQ = "qq";
inline constexpr const char* GameCenter = "game_center";
} // namespace LoginChannel

namespace SdkLoginType {
enum { Plain = 0, WeChat = 1, Phone = 2 };
}

// The numbers by which the statistics know the ways of logging in.
namespace LoginType {
enum { OneClick = 1, SmsCode = 2, WeChat = 3 };
}

namespace BindChoice {
enum { Bind = 1, GameCenter = 3 };
}

inline constexpr const char* AuthorisationFailed = "授权失败，请重新登陆";
inline constexpr const char* PhoneLoginFailed = "登录错误，请重试";
