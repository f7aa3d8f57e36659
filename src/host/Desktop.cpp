#include "host/Desktop.h"

#include "engine/Digest.h"
#include "engine/Files.h"
#include "engine/Platform.h"
#include "host/Accounts.h"
#include "host/Adverts.h"
#include "host/Analytics.h"
#include "host/DeepLinks.h"
#include "host/Device.h"
#include "host/Microphone.h"
#include "host/PhoneLogin.h"
#include "host/Sharing.h"
#include "host/Video.h"
#include "host/Voice.h"

namespace Host {
namespace {

using Text = const std::string&;

class DesktopDevice : public Device {
public:
    // Made up once and kept in the writable folder. A visitor's account depends on it, so it must not be guessable.
    std::string getDeviceId() override {
        constexpr size_t IdBytes = 16;
        const std::string path = Files::writableFolder() + "device_id";
        const auto kept = Files::read(path);
        if (kept && kept->size() == 2 * IdBytes && Digest::fromHex(*kept)) return *kept;
        const std::string id = Digest::toHex(Digest::randomBytes(IdBytes));
        return Files::write(path, id) ? id : std::string(NothingKept);
    }

    std::string getChannelId() override { return std::string(Platform::name()); }
    std::optional<std::string> getPushDeviceToken() override { return std::nullopt; }
    bool checkUpgrade() override { return false; }
    bool openAppStore(Text) override { return false; }
    bool setLandscape() override { return false; }
    bool hideBottomBar() override { return false; }
    bool showSpinner() override { return false; }
    bool hideSpinner() override { return false; }
    bool setVolumeChangeHandler(std::function<void(float)>) override { return false; }
};

class NoAccounts : public Accounts {
public:
    std::optional<bool> supportGoogleService() override { return false; }
    bool signInSilently(IdCallback) override { return false; }
    bool startSignOutIntent() override { return false; }
    bool authPlayer(IdCallback) override { return false; }
    std::optional<bool> isWXAppInstalled() override { return false; }
    bool regToWx(Text) override { return false; }
    bool authorize(umSharePlatform, AuthCallback) override { return false; }
    bool revoke(umSharePlatform, ShareCallback) override { return false; }
};

class NoAdverts : public Adverts {
public:
    bool isAvailable() override { return false; }
    bool initIos(Text, std::function<void(const IosAdvertEvent&)>) override { return false; }
    bool showIosRewardVideo(const IosAdvertRequest&) override { return false; }
    bool luaInit(Text, std::function<void(const MediationEvent&)>) override { return false; }
    bool luaShowRewardVideo(Text) override { return false; }
    std::optional<bool> isAdReady() override { return std::nullopt; }
    bool showRewardVideo(Text, NoticeCallback, NoticeCallback) override { return false; }
};

class NoAnalytics : public Analytics {
public:
    bool track(Text, Text) override { return false; }
    bool login(Text) override { return false; }
    bool getGoogleAdId(std::function<void(Text)>) override { return false; }
    std::optional<std::string> getAdid() override { return std::nullopt; }
    std::optional<std::string> getIDFA() override { return std::nullopt; }
};

class NoDeepLinks : public DeepLinks {
public:
    std::optional<std::string> getDeepLinkUrl() override { return std::nullopt; }
    bool cleanDeepLinkUrl() override { return false; }
    bool setDeepLinkHandler(std::function<void(Text)>) override { return false; }
};

class NoMicrophone : public Microphone {
public:
    std::optional<MicStatus> checkAudioStatus() override { return std::nullopt; }
    bool requestMic() override { return false; }
    bool requestMicInSetting() override { return false; }
    bool setMicAuthorizationHandler(Callback) override { return false; }
    bool getMicPermission(Callback) override { return false; }
};

class NoPhoneLogin : public PhoneLogin {
public:
    bool init(Text, Callbacks) override { return false; }
    std::optional<bool> checkVerifyEnable() override { return std::nullopt; }
    bool getToken(int) override { return false; }
    bool preLogin(int) override { return false; }
    bool loginAuth() override { return false; }
    bool getSmsCode(Text, Text, Text) override { return false; }
    std::optional<std::string> EncodeToken(Text) override { return std::nullopt; }
    bool SendJVHttpGet(const std::vector<std::string>&, WebCallback, WebCallback) override { return false; }
    bool SendJVHttpGetVerify(const std::vector<std::string>&, WebCallback, WebCallback) override { return false; }
};

class NoSharing : public Sharing {
public:
    bool savedShareImageToPhotos(Text, Text, Done) override { return false; }
    bool shareQRImage(Text, Text, int, Done) override { return false; }
    bool shareWeb(const ShareContent&, Done) override { return false; }
    bool openShare(const std::vector<umSharePlatform>&, const ShareContent&, std::function<void()>,
                   ShareCallback) override {
        return false;
    }
    bool directShare(umSharePlatform, const ShareContent&, ShareCallback) override { return false; }
};

class NoVideo : public Video {
public:
    bool openPlayer(Rect, std::function<void()>) override { return false; }
    bool closePlayer() override { return false; }
    bool loadVideo(Text) override { return false; }
    bool playVideo() override { return false; }
    bool pauseVideo() override { return false; }
    bool setPlayerVisible(bool) override { return false; }
};

class NoVoice : public Voice {
public:
    bool InitEngine(Text, Text, Text) override { return false; }
    bool RegisterFunc(Callback, VoiceNotice) override { return false; }
    bool Poll() override { return false; }
    bool JoinTeamRoom(Text, int) override { return false; }
    bool QuitRoom(Text, int) override { return false; }
    bool SetSpeakerEnable(bool) override { return false; }
    bool SetMicEnable(bool) override { return false; }
    bool SetSpeakMode(int) override { return false; }
    bool adjustPlaybackSignalVolume(int) override { return false; }
    bool pauseGVoice() override { return false; }
    bool resumeGVoice() override { return false; }
};

} // namespace

Services desktopServices() {
    return {.accounts = std::make_shared<NoAccounts>(),
            .adverts = std::make_shared<NoAdverts>(),
            .analytics = std::make_shared<NoAnalytics>(),
            .deepLinks = std::make_shared<NoDeepLinks>(),
            .device = std::make_shared<DesktopDevice>(),
            .microphone = std::make_shared<NoMicrophone>(),
            .phoneLogin = std::make_shared<NoPhoneLogin>(),
            .sharing = std::make_shared<NoSharing>(),
            .video = std::make_shared<NoVideo>(),
            .voice = std::make_shared<NoVoice>()};
}

} // namespace Host
