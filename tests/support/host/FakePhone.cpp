#include "tests/support/host/FakePhone.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <utility>

using namespace Host;
using Text = const std::string&;

class FakePhone::Services : public Accounts,
                            public Adverts,
                            public Analytics,
                            public DeepLinks,
                            public Device,
                            public Microphone,
                            public PhoneLogin,
                            public Sharing,
                            public Video,
                            public Voice {
public:
    struct QueuedNotice {
        VoiceNotice notice;
        std::string room;
        int code;
        int memberId;
    };

    explicit Services(FakePhone& phone) : _phone(phone) {}

    std::vector<QueuedNotice> voiceNotices;

    std::string getDeviceId() override { return _phone.deviceId; }
    std::string getChannelId() override {
        return Platform::isAndroid() ? _phone.channelId : std::string(Platform::name());
    }
    std::optional<std::string> getPushDeviceToken() override { return _phone.pushToken; }
    bool checkUpgrade() override { return call("checkUpgrade"); }
    bool openAppStore(Text url) override { return call("openAppStore", url); }
    bool setLandscape() override { return call("setLandscape"); }
    bool hideBottomBar() override { return call("hideBottomBar"); }
    bool showSpinner() override { return call("showSpinner"); }
    bool hideSpinner() override { return call("hideSpinner"); }
    bool setVolumeChangeHandler(std::function<void(float)> handler) override {
        return call("setVolumeChangeHandler") && keep(_phone.onVolume, handler);
    }

    std::optional<bool> supportGoogleService() override { return ask("supportGoogleService", _phone.hasGoogleService); }
    bool signInSilently(IdCallback callback) override {
        return call("signInSilently") && keep(_phone.onSignIn, callback);
    }
    bool startSignOutIntent() override { return call("startSignOutIntent"); }
    bool authPlayer(IdCallback callback) override { return call("authPlayer") && keep(_phone.onSignIn, callback); }
    std::optional<bool> isWXAppInstalled() override { return ask("isWXAppInstalled", _phone.hasWeChat); }
    bool regToWx(Text appId) override { return call("regToWx", appId); }
    bool authorize(umSharePlatform platform, AuthCallback callback) override {
        return call("authorize", fmt::underlying(platform)) && keep(_phone.onAuthorized, callback);
    }
    bool revoke(umSharePlatform platform, ShareCallback callback) override {
        return call("revoke", fmt::underlying(platform)) && keep(_phone.onRevoked, callback);
    }

    bool isAvailable() override { return !_phone.refused.contains("isAvailable"); }
    bool initIos(Text appKey, std::function<void(const IosAdvertEvent&)> callback) override {
        return call("initIos", appKey) && keep(_phone.onIosAdvert, callback);
    }
    bool showIosRewardVideo(const IosAdvertRequest& request) override {
        return call("showIosRewardVideo", request.slotId, request.userId, request.rewardName, request.extra);
    }
    bool luaInit(Text appId, std::function<void(const MediationEvent&)> callback) override {
        return call("luaInit", appId) && keep(_phone.onMediation, callback);
    }
    bool luaShowRewardVideo(Text placement) override { return call("luaShowRewardVideo", placement); }
    std::optional<bool> isAdReady() override { return ask("isAdReady", _phone.advertReady); }
    bool showRewardVideo(Text placement, NoticeCallback done, NoticeCallback closed) override {
        return call("showRewardVideo", placement) && keep(_phone.onVideoDone, done) &&
               keep(_phone.onVideoClosed, closed);
    }

    bool track(Text event, Text properties) override { return call("track", event, properties); }
    bool login(Text userId) override { return call("login", userId); }
    bool getGoogleAdId(std::function<void(Text)> callback) override {
        return call("getGoogleAdId") && keep(_phone.onGoogleAdId, callback);
    }
    std::optional<std::string> getAdid() override { return ask("getAdid", _phone.advertisingId); }
    std::optional<std::string> getIDFA() override { return ask("getIDFA", _phone.advertisingId); }

    std::optional<std::string> getDeepLinkUrl() override {
        return call("getDeepLinkUrl") ? _phone.deepLinkUrl : std::nullopt;
    }
    bool cleanDeepLinkUrl() override { return call("cleanDeepLinkUrl") && keep(_phone.deepLinkUrl, {}); }
    bool setDeepLinkHandler(std::function<void(Text)> handler) override {
        return call("setDeepLinkHandler") && keep(_phone.onDeepLink, handler);
    }

    std::optional<MicStatus> checkAudioStatus() override { return ask("checkAudioStatus", _phone.micStatus); }
    bool requestMic() override { return call("requestMic"); }
    bool requestMicInSetting() override { return call("requestMicInSetting"); }
    bool setMicAuthorizationHandler(Microphone::Callback handler) override {
        return call("setMicAuthorizationHandler") && keep(_phone.onMicAuthorization, handler);
    }
    bool getMicPermission(Microphone::Callback callback) override {
        return call("getMicPermission") && keep(_phone.onMicPermission, callback);
    }

    bool init(Text appKey, Callbacks callbacks) override {
        return call("init", appKey) && keep(_phone.phoneLogin, callbacks);
    }
    std::optional<bool> checkVerifyEnable() override { return ask("checkVerifyEnable", _phone.oneClickAllowed); }
    bool getToken(int interval) override { return call("getToken", interval); }
    bool preLogin(int interval) override { return call("preLogin", interval); }
    bool loginAuth() override { return call("loginAuth"); }
    bool getSmsCode(Text number, Text templateId, Text signId) override {
        return call("getSmsCode", number, templateId, signId);
    }
    std::optional<std::string> EncodeToken(Text text) override {
        return call("EncodeToken", text) ? std::optional("encoded-" + text) : std::nullopt;
    }
    bool SendJVHttpGet(const std::vector<std::string>& values, WebCallback ok, WebCallback fail) override {
        return call("SendJVHttpGet", fmt::join(values, ", ")) && keep(_phone.onWebOk, ok) &&
               keep(_phone.onWebFailed, fail);
    }
    bool SendJVHttpGetVerify(const std::vector<std::string>& values, WebCallback ok, WebCallback fail) override {
        return call("SendJVHttpGetVerify", fmt::join(values, ", ")) && keep(_phone.onWebOk, ok) &&
               keep(_phone.onWebFailed, fail);
    }

    bool savedShareImageToPhotos(Text url, Text bgPath, Done done) override {
        return call("savedShareImageToPhotos", url, bgPath) && keep(_phone.onShareDone, done);
    }
    bool shareQRImage(Text url, Text bgPath, int platformType, Done done) override {
        return call("shareQRImage", url, bgPath, platformType) && keep(_phone.onShareDone, done);
    }
    bool shareWeb(const ShareContent& content, Done done) override {
        return call("shareWeb", content.url, content.title, content.text) && keep(_phone.onShareDone, done);
    }
    bool openShare(const std::vector<umSharePlatform>& platforms, const ShareContent& content,
                   std::function<void()> dismissed, ShareCallback callback) override {
        std::vector<int> numbers;
        for (const umSharePlatform platform : platforms) numbers.push_back(fmt::underlying(platform));
        return call("openShare", fmt::join(numbers, " "), content.url, content.title, content.text, content.image) &&
               keep(_phone.onShareDismissed, dismissed) && keep(_phone.onShareStatus, callback);
    }
    bool directShare(umSharePlatform platform, const ShareContent& content, ShareCallback callback) override {
        return call("directShare", fmt::underlying(platform), content.url, content.title, content.text,
                    content.image) &&
               keep(_phone.onShareStatus, callback);
    }

    bool InitEngine(Text appId, Text appKey, Text userId) override { return call("InitEngine", appId, appKey, userId); }
    bool openPlayer(Rect, std::function<void()> onCompleted) override {
        return call("openPlayer") && keep(_phone.onVideoCompleted, onCompleted);
    }
    bool closePlayer() override { return call("closePlayer"); }
    bool loadVideo(Text url) override { return call("loadVideo", url); }
    bool playVideo() override { return call("playVideo"); }
    bool pauseVideo() override { return call("pauseVideo"); }
    bool setPlayerVisible(bool visible) override { return call("setPlayerVisible", visible); }

    bool RegisterFunc(Voice::Callback callback, VoiceNotice notice) override {
        return call("RegisterFunc", fmt::underlying(notice)) && keep(_voiceCallbacks[notice], callback);
    }
    bool Poll() override {
        if (_phone.refused.contains("Poll")) return false;
        for (const QueuedNotice& queued : std::exchange(voiceNotices, {})) {
            if (const auto callback = _voiceCallbacks[queued.notice])
                callback(queued.code, queued.room, queued.memberId);
        }
        return true;
    }
    bool JoinTeamRoom(Text room, int timeoutMs) override { return call("JoinTeamRoom", room, timeoutMs); }
    bool QuitRoom(Text room, int timeoutMs) override { return call("QuitRoom", room, timeoutMs); }
    bool SetSpeakerEnable(bool enable) override { return call("SetSpeakerEnable", enable); }
    bool SetMicEnable(bool enable) override { return call("SetMicEnable", enable); }
    bool SetSpeakMode(int mode) override { return call("SetSpeakMode", mode); }
    bool adjustPlaybackSignalVolume(int volume) override { return call("adjustPlaybackSignalVolume", volume); }
    bool pauseGVoice() override { return call("pauseGVoice"); }
    bool resumeGVoice() override { return call("resumeGVoice"); }

private:
    template <class... Args>
    bool call(std::string_view method, Args&&... args) {
        const std::vector<std::string> texts{fmt::format("{}", std::forward<Args>(args))...};
        _phone.calls.push_back(fmt::format("{}({})", method, fmt::join(texts, ", ")));
        return !_phone.refused.contains(method);
    }

    template <class T>
    std::optional<T> ask(std::string_view method, const T& answer) {
        return call(method) ? std::optional(answer) : std::nullopt;
    }

    template <class T>
    static bool keep(T& place, const T& value) {
        place = value;
        return true;
    }

    FakePhone& _phone;
    std::map<VoiceNotice, Voice::Callback> _voiceCallbacks;
};

FakePhone::FakePhone(Platform::Kind kind) : _services(std::make_shared<Services>(*this)) {
    Platform::pretend(kind);
    install(
        {_services, _services, _services, _services, _services, _services, _services, _services, _services, _services});
}

FakePhone::~FakePhone() {
    install({});
    Platform::pretend(_formerKind);
}

int FakePhone::count(std::string_view method) const {
    return static_cast<int>(std::count_if(
        calls.begin(), calls.end(), [&](std::string_view call) { return call.substr(0, call.find('(')) == method; }));
}

void FakePhone::queueVoiceNotice(VoiceNotice notice, std::string room, int code, int memberId) {
    _services->voiceNotices.push_back({notice, std::move(room), code, memberId});
}
