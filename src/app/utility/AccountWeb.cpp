#include "app/utility/AccountWeb.h"

#include "Settings.h"
#include "app/utility/GameInfo.h"
#include "engine/Digest.h"
#include "engine/Log.h"
#include "engine/Platform.h"
#include "game/ClientConfig.h"
#include "host/Host.h"
#include "host/PhoneLogin.h"

namespace {

using Http::percentEncode;

// The Android host returns the token already encoded.
std::string encodedToken(const std::string& token) {
    const auto fromHost = Platform::isAndroid() ? Host::phoneLogin().EncodeToken(token) : std::nullopt;
    return fromHost ? *fromHost : percentEncode(token);
}

void get(std::string url, BodyCallback callBack) {
    sendCustomHttpRequest({.url = std::move(url), .isShowLoad = true}, std::move(callBack));
}

void _OnHttpSuccessCallBack(const std::string& /*body*/) { logInfo("[AccountWeb] http 请求成功"); }
void _OnHttpErrorCallBack(const std::string& /*body*/) { logError("[AccountWeb] http 请求失败"); }

} // namespace

void JVAuthorizationSendWeb(const PhoneLoginCheck& data, BodyCallback callBack) {
    get(fmt::format("{}jgloginTokenVerify?token={}&externs={}&platform={}", GameInfo::getCheckJVLoginUrl(),
                    encodedToken(data.token), percentEncode(data.externs), percentEncode(data.platform)),
        std::move(callBack));
}

void JVAuthorizationSendWebVerify(const PhoneLoginCheck& data, BodyCallback callBack) {
    get(fmt::format("{}jgloginVerfy?iphone={}&token={}&externs={}&messageId={}&platform={}",
                    GameInfo::getCheckJVLoginUrl(), percentEncode(data.iphone), encodedToken(data.token),
                    percentEncode(data.externs), percentEncode(data.messageId), percentEncode(data.platform)),
        std::move(callBack));
}

void JVAuthorizationGetLocalLoginToken(const LocalTokenRequest& data, BodyCallback callBack) {
    get(fmt::format("{}jgloginGetlocalToken?UserId={}&ServerId={}&Channel={}", GameInfo::getCheckJVLoginUrl(),
                    data.userId, data.serverId, data.channel),
        std::move(callBack));
}

void GetXingHeGamePlayerInfo(const std::string& userid, BodyCallback callBack) {
    const Settings& settings = Settings::current();
    const std::string& base = G_ClientConfig::IsDebug() ? settings.partnerDebugUrl : settings.partnerReleaseUrl;
    const std::string sign = Digest::md5("user_id=" + userid + settings.partnerSignKey);
    get(fmt::format("{}mirand/users?user_id={}&sign={}", base, percentEncode(userid), sign), std::move(callBack));
}

void SendJVHttpGet(const std::string& url, const PhoneLoginCheck& data, BodyCallback callBack) {
    Host::phoneLogin().SendJVHttpGet({url, data.token, data.externs, data.platform},
                                     callBack ? callBack : _OnHttpSuccessCallBack, _OnHttpErrorCallBack);
}

void SendJVHttpGetVerify(const std::string& url, const PhoneLoginCheck& data, BodyCallback callBack) {
    Host::phoneLogin().SendJVHttpGetVerify({url, data.token, data.externs, data.platform, data.iphone, data.messageId},
                                           callBack ? callBack : _OnHttpSuccessCallBack, _OnHttpErrorCallBack);
}
