// Plays a phone's host application and SDKs while it lives. It records every call and answers questions from its
// public fields. It never calls back by itself: a test calls the kept callback when, how and as often as it likes.
//
//     FakePhone phone(Platform::Kind::Android);
//     GameManager::googleLogin(yes, cancel);
//     EXPECT_EQ(phone.calls, std::vector<std::string>{"signInSilently()"});
//     phone.onSignIn("-1");
#pragma once

#include <set>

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

class FakePhone {
public:
    explicit FakePhone(Platform::Kind kind = Platform::Kind::Android);
    FakePhone(const FakePhone&) = delete;
    FakePhone& operator=(const FakePhone&) = delete;
    ~FakePhone();

    // "JoinTeamRoom(room7, 5000)": the method and its arguments without callbacks; enumerations as numbers. The
    // questions for the device's ids, `isAvailable` and the voice SDK's `Poll` are left out.
    std::vector<std::string> calls;
    int count(std::string_view method) const;
    // Methods that fail: they return false or nothing, and keep no callback.
    std::set<std::string, std::less<>> refused;

    std::string deviceId = "phone-1";
    std::string channelId = "store";
    std::optional<std::string> pushToken = "push-token";
    std::optional<std::string> deepLinkUrl;
    std::string advertisingId = "advertising-id";
    Host::MicStatus micStatus = Host::MicStatus::Granted;
    bool hasGoogleService = true;
    bool hasWeChat = true;
    bool oneClickAllowed = true;
    bool advertReady = true;

    // The latest callback of each kind.
    std::function<void(float)> onVolume;
    Host::Accounts::IdCallback onSignIn; // Google and Game Center
    Host::Accounts::AuthCallback onAuthorized;
    Host::ShareCallback onRevoked;
    Host::Sharing::Done onShareDone;
    Host::ShareCallback onShareStatus;
    std::function<void()> onShareDismissed;
    Host::PhoneLogin::Callbacks phoneLogin;
    Host::PhoneLogin::WebCallback onWebOk;
    Host::PhoneLogin::WebCallback onWebFailed;
    std::function<void(const Host::IosAdvertEvent&)> onIosAdvert;
    std::function<void(const Host::MediationEvent&)> onMediation;
    Host::Adverts::NoticeCallback onVideoDone;
    Host::Adverts::NoticeCallback onVideoClosed;
    std::function<void(const std::string&)> onGoogleAdId;
    std::function<void(const std::string&)> onDeepLink;
    Host::Microphone::Callback onMicAuthorization;
    Host::Microphone::Callback onMicPermission;
    std::function<void()> onVideoCompleted;

    // The game hears it inside its next `Poll`.
    void queueVoiceNotice(Host::VoiceNotice notice, std::string room, int code = 0, int memberId = 1);

private:
    class Services;

    Platform::Kind _formerKind = Platform::kind();
    std::shared_ptr<Services> _services;
};
