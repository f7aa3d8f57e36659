// What the device remembers between runs (credentials and switches; marks and tips are in GameMarks.h), and the values
// of the configuration document. All changes made in one frame are saved together at its end.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

class Json;

namespace GameInfo {

// Reads the state file anew; the first use of any remembered value reads it too.
void initLocalData();
// Saves at once, for when no further frame may follow.
void saveLocalData();
const Json& getGameData();

// --- Login. Texts that were never stored read as "", numbers as 0.
// "visitor", "wechat", "qq", "google", "game_center" or "sdk_jg". Also notes the binding under way, and turns the
// automatic login on for the channels that have one.
void setChannel(const std::string& channel);
std::string getChannel();
void setAutoLogin(bool on);
bool isAutoLogin();
// How the phone login was confirmed: 1 by one click, 2 by a text message.
void setLoginType(int type);
int getLoginType();
// 0 visitor or automatic WeChat, 1 WeChat authorization, 2 phone or saved token.
void setSdklogintype(int type);
int getSdklogintype();
void setPlatformAccess_token(const std::string& token);
std::string getWXAccess_token();
void setPlatformRefresh_token(const std::string& token);
std::string getWXRefresh_token();
void setPlatformJVAccess_token(const std::string& token);
std::string getJVAccess_token();
void setLocalLoginToken(const std::string& token);
std::string getLocalLoginToken();
// Sets the binding id too; "" clears both. Only the overseas build reads them back from the file.
void setPlatformId(const std::string& id);
std::string getPlatformId();
void setBoundId(const std::string& id);
std::string getBoundId();
void setWeChatBoundID(const std::string& id);
std::string getWeChatBoundID();
void setDeviceId(const std::string& id);
// Asks the host at first use; "" while the player refuses the permission, or while the id can't be stored.
std::string getDeviceId();
// Without asking the host.
std::string storedDeviceId();
void setVisitorLogin(bool visitor);
bool isVisitorLogin();
void setCancelBindGoogle(bool declined);
bool getCancelBindGoogle();
// The privacy notice was accepted.
void SetHidePrivacy();
bool IsHidePrivacy();
// True once on each device.
bool isFirstLogin();
// The local date as "%Y%m%d".
void setTodayLoginTime(const std::string& date);
std::string getTodayLoginTime();
// Stores the seconds since the open-app time, if that is known.
void SaveBackgroundTime();
void CleanBackgroundTime();
int64_t BackgroundTime();

// True from the discovery of a resource update to its end.
void setHotPatching(bool patching);

// --- Sound, voice and display.
void setSoundState(bool on);
bool getSoundState();
void setMusicState(bool on);
bool getMusicState();
void setSpeakerEnable(bool on);
bool getSpeakerEnable();
void setMicEnable(bool on);
bool getMicEnable();
void setHideEnemyName(bool on);
bool getHideEnemyName();
void setHideParterName(bool on);
bool getHideParterName();
// On iOS, turns the microphone off when its permission is refused.
void initMicState();
void setLanguageType(const std::string& folder);
// The device's language until one is stored.
std::string getLanguageType();

// --- In memory only: what the configuration document says, and flags of this run.
void setWXAppId(const std::string& appId);
const std::string& getWXAppId();
void setQQNumber(const std::string& qqNumber);
const std::string& getQQNumber();
// In gold.
void setChangeNameMoney(int changeNameMoney);
int getChangeNameMoney();
void setMusicSrc(const std::string& musicSrc);
const std::string& getMusicSrc();
// The kind of id that a new account is known by, and that the reply to its registration holds: "deviceId" for a
// visitor, "openId" for WeChat and QQ. Empty for any other channel.
std::string_view getAccountType();
void setPhoneNumber(const std::string& phoneNumber);
const std::string& getPhoneNumber();
void setOpenActivity(bool openActivity);
bool getOpenActivity();
void setNeedValidate(bool needValidate);
bool getNeedValidate();
void setCheckJVLoginUrl(const std::string& checkLoginUrl);
const std::string& getCheckJVLoginUrl();
void setLoginModes(const std::vector<std::string>& loginModes);
const std::vector<std::string>& getLoginModes();
void setJVIsCanOnKeyLogin(bool oneKeyLogin);
bool getJVIsCanOnKeyLogin();
// A native phone login is under way.
void isSendNative(bool sendNative);
bool getIsSendNative();
void setTodayFirstLogin(bool todayFirstLogin);
bool getTodayFirstLogin();
// Whether gems can be bought; false until the shop says otherwise.
void setEnableIAP(bool enable);
bool getEnableIAP();
// 0 nothing bought, 2 bought.
void setFirstPayOne(int firstPayOne);
int getFirstPayOne();
// When the configuration document arrived, in seconds.
void setOpenAppTime(int64_t seconds);
std::optional<int64_t> getOpenAppTime();

} // namespace GameInfo
