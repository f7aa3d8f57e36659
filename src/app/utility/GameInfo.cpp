#include "app/utility/GameInfo.h"

#include "Settings.h"
#include "app/sdk/LoginWays.h"
#include "app/utility/GameData.h"
#include "app/utility/Muting.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "host/Device.h"
#include "host/Host.h"
#include "host/Microphone.h"

namespace GameInfo {
namespace {

using namespace GameData;

constexpr int DefaultChangeNameMoney = 10000;

struct BindingChannel {
    std::string_view name;
    int boundState;
    bool autoLogin;
};
constexpr BindingChannel BindingChannels[] = {
    {"wechat", 1, true}, {"qq", 2, true}, {"game_center", 3, false}, {"google", 4, false}, {"sdk_jg", 5, true},
};

struct State {
    std::string platformId;
    std::string boundId;
    std::string wxAppId;
    std::string qqNumber;
    int changeNameMoney = DefaultChangeNameMoney;
    std::string musicSrc;
    std::string phoneNumber;
    bool openActivity = false;
    bool needValidate = false;
    std::string checkLoginUrl;
    std::vector<std::string> loginModes;
    bool oneKeyLogin = false;
    bool sendNative = false;
    bool enableIAP = false;
    bool todayFirstLogin = true;
    int firstPayOne = 0;
    std::optional<int64_t> openAppTime;
    bool isSoundMuted = false;
    bool isMusicMuted = false;
};
State& state() { return Modules::get<State>(); }

} // namespace

void initLocalData() {
    reload();
    state().changeNameMoney = DefaultChangeNameMoney;
    state().musicSrc.clear();
}

void saveLocalData() { saveNow(); }

const Json& getGameData() { return gameData(); }

void setChannel(const std::string& channel) {
    store("_channel", channel);
    for (const BindingChannel& binding : BindingChannels) {
        if (binding.name != channel) continue;
        UserInfo::setTempBoundState(binding.boundState);
        if (binding.autoLogin) setAutoLogin(true);
    }
}
std::string getChannel() { return stored("_channel").asString(); }

void setAutoLogin(bool on) { store("isAutoLogin", on); }
bool isAutoLogin() { return stored("isAutoLogin").asBool(); }

void setLoginType(int type) { store("loginType", type); }
int getLoginType() { return stored("loginType").asInt(); }

void setSdklogintype(int type) { store("sdklogintype", type); }
int getSdklogintype() { return stored("sdklogintype").asInt(); }

void setPlatformAccess_token(const std::string& token) { store("access_token", token); }
std::string getWXAccess_token() { return stored("access_token").asString(); }

void setPlatformRefresh_token(const std::string& token) { store("refresh_token", token); }
std::string getWXRefresh_token() { return stored("refresh_token").asString(); }

void setPlatformJVAccess_token(const std::string& token) { store("JVaccess_token", token); }
std::string getJVAccess_token() { return stored("JVaccess_token").asString(); }

void setLocalLoginToken(const std::string& token) { store("localLoginToken", token); }
std::string getLocalLoginToken() { return storedOr("localLoginToken", "").asString(""); }

void setPlatformId(const std::string& id) {
    state().platformId = id;
    store("_openId", id);
    setBoundId(id);
}
std::string getPlatformId() { return IS_OVERSEAS() ? stored("_openId").asString() : state().platformId; }

void setBoundId(const std::string& id) {
    if (IS_OVERSEAS()) {
        gameData().set("_boundId", id);
    } else {
        state().boundId = id;
    }
}
std::string getBoundId() { return IS_OVERSEAS() ? stored("_boundId").asString() : state().boundId; }

void setWeChatBoundID(const std::string& id) { store("WeChatBoundID", id); }
std::string getWeChatBoundID() { return storedOr("WeChatBoundID", "").asString(""); }

void setDeviceId(const std::string& id) { store("deviceId", id); }
std::string storedDeviceId() { return stored("deviceId").asString(); }
std::string getDeviceId() {
    if (std::string id = storedDeviceId(); !id.empty()) return id;
    const std::string id = Host::device().getDeviceId();
    if (id == Host::PermissionDenied || id == Host::NothingKept) return {};
    setDeviceId(id);
    return id;
}

void setVisitorLogin(bool visitor) { store("visitorLogin", visitor); }
bool isVisitorLogin() { return stored("visitorLogin").asBool(); }

void setCancelBindGoogle(bool declined) { store("cancelBindGoogle", declined); }
bool getCancelBindGoogle() { return stored("cancelBindGoogle").asBool(); }

void SetHidePrivacy() { store("isHidePrivacy", true); }
bool IsHidePrivacy() { return stored("isHidePrivacy").asBool(); }

bool isFirstLogin() {
    if (gameData().has("firstLogin")) return false;
    store("firstLogin", "firstLogin");
    return true;
}

void setTodayLoginTime(const std::string& date) { store("todayLoginTime", date); }
std::string getTodayLoginTime() { return storedOr("todayLoginTime", "").asString(""); }

void SaveBackgroundTime() {
    if (const auto opened = getOpenAppTime()) store("backgroundTime", Clock::nowSeconds() - *opened);
}
void setHotPatching(bool patching) { store("isHotPatching", patching); }
void CleanBackgroundTime() { store("backgroundTime", 0); }
int64_t BackgroundTime() { return stored("backgroundTime").asLong(); }

void setSoundState(bool on) {
    state().isSoundMuted = false;
    store("soundState", on);
}
bool getSoundState() { return !state().isSoundMuted && storedOr("soundState", true).asBool(true); }

void setMusicState(bool on) {
    state().isMusicMuted = false;
    store("musicState", on);
}
bool getMusicState() { return !state().isMusicMuted && storedOr("musicState", true).asBool(true); }

void mute() { state().isSoundMuted = state().isMusicMuted = true; }

void setSpeakerEnable(bool on) { store("speakEnable", on); }
bool getSpeakerEnable() { return storedOr("speakEnable", true).asBool(true); }

void setMicEnable(bool on) { store("micEnable", on); }
bool getMicEnable() { return storedOr("micEnable", false).asBool(false); }

void setHideEnemyName(bool on) { store("hideEnemyName", on); }
bool getHideEnemyName() { return storedOr("hideEnemyName", false).asBool(false); }

void setHideParterName(bool on) { store("hideParterName", on); }
bool getHideParterName() { return storedOr("hideParterName", false).asBool(false); }

void initMicState() {
    if (Platform::isIos() && Host::microphone().checkAudioStatus() == Host::MicStatus::Refused) setMicEnable(false);
}

void setLanguageType(const std::string& folder) { store("languageType", folder); }
std::string getLanguageType() { return storedOr("languageType", Platform::language()).asString(); }

void setWXAppId(const std::string& wxAppId) { state().wxAppId = wxAppId; }
const std::string& getWXAppId() { return state().wxAppId; }
void setQQNumber(const std::string& qqNumber) { state().qqNumber = qqNumber; }
const std::string& getQQNumber() { return state().qqNumber; }

void setChangeNameMoney(int changeNameMoney) { state().changeNameMoney = changeNameMoney; }
int getChangeNameMoney() { return state().changeNameMoney; }

void setMusicSrc(const std::string& musicSrc) { state().musicSrc = musicSrc; }
const std::string& getMusicSrc() { return state().musicSrc; }

std::string_view getAccountType() {
    const std::string channel = getChannel();
    if (channel == LoginChannel::Visitor) return "deviceId";
    return channel == LoginChannel::WeChat || channel == LoginChannel::QQ ? "openId" : "";
}

void setPhoneNumber(const std::string& phoneNumber) { state().phoneNumber = phoneNumber; }
const std::string& getPhoneNumber() { return state().phoneNumber; }

void setOpenActivity(bool openActivity) { state().openActivity = openActivity; }
bool getOpenActivity() { return state().openActivity; }

void setNeedValidate(bool needValidate) { state().needValidate = needValidate; }
bool getNeedValidate() { return state().needValidate; }

void setCheckJVLoginUrl(const std::string& checkLoginUrl) { state().checkLoginUrl = checkLoginUrl; }
const std::string& getCheckJVLoginUrl() { return state().checkLoginUrl; }

void setLoginModes(const std::vector<std::string>& loginModes) { state().loginModes = loginModes; }
const std::vector<std::string>& getLoginModes() { return state().loginModes; }

void setJVIsCanOnKeyLogin(bool oneKeyLogin) { state().oneKeyLogin = oneKeyLogin; }
bool getJVIsCanOnKeyLogin() { return state().oneKeyLogin; }

void isSendNative(bool sendNative) { state().sendNative = sendNative; }
bool getIsSendNative() { return state().sendNative; }

void setTodayFirstLogin(bool todayFirstLogin) { state().todayFirstLogin = todayFirstLogin; }
bool getTodayFirstLogin() { return state().todayFirstLogin; }

void setEnableIAP(bool enable) { state().enableIAP = enable; }
bool getEnableIAP() { return state().enableIAP; }

void setFirstPayOne(int firstPayOne) { state().firstPayOne = firstPayOne; }
int getFirstPayOne() { return state().firstPayOne; }

void setOpenAppTime(int64_t seconds) { state().openAppTime = seconds; }
std::optional<int64_t> getOpenAppTime() { return state().openAppTime; }

} // namespace GameInfo
