// Rewarded videos. There are three ways to one: the advert SDK of iOS, the mediation SDK of Android's base package,
// and the activity of Android's full package.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "host/Host.h"

enum class BUAdEventCode {
    AdDidLoad = 1,
    AdDidFailWithError = 2,
    AdDidDownLoadVideo = 3,
    AdViewRenderSuccess = 4,
    AdViewRenderFail = 5,
    AdWillVisible = 6,
    AdDidVisible = 7,
    AdWillClose = 8,
    AdDidClose = 9,
    AdDidClick = 10,
    AdDidClickSkip = 11,
    AdDidPlayFinish = 12,
    AdServerRewardDidSucceed = 13,
    AdServerRewardDidFail = 14,
    GDPRPrivacy = 20,
};

namespace Host {

struct IosAdvertRequest {
    std::string slotId;
    std::string userId;
    std::string rewardName;
    std::string extra; // comes back with every event
};

struct IosAdvertEvent {
    BUAdEventCode code{};
    std::string extra;
    int errorCode = 0;
    bool privacyAgreed = false; // of GDPRPrivacy
};

struct MediationEvent {
    enum class EventCode { Start = 1, End, LoadFailed, Loading, PlayFailed, Closed, Click, Reward, LoadSucceed };

    EventCode eventType{};
    std::string slot; // the placement id
};

class Adverts {
public:
    // Gets the placement id and a result digit, joined by a comma.
    using NoticeCallback = std::function<void(const std::string& notice)>;

    virtual ~Adverts() = default;

    // False where there are no adverts at all; the game then grants their rewards at once.
    virtual bool isAvailable() = 0;

    virtual bool initIos(const std::string& appKey, std::function<void(const IosAdvertEvent&)> callback) = 0;
    virtual bool showIosRewardVideo(const IosAdvertRequest& request) = 0;

    virtual bool luaInit(const std::string& appId, std::function<void(const MediationEvent&)> callback) = 0;
    virtual bool luaShowRewardVideo(const std::string& placement) = 0;
    virtual std::optional<bool> isAdReady() = 0;

    virtual bool showRewardVideo(const std::string& placement, NoticeCallback done, NoticeCallback closed) = 0;
};

} // namespace Host
