#include "game/buAdSDK/BuAdSDKIOS.h"

#include "Settings.h"
#include "app/sdk/VideoManager.h"
#include "engine/Log.h"
#include "host/Adverts.h"
#include "host/Device.h"

namespace {
using enum BUAdEventCode;

constexpr std::pair<BUAdEventCode, std::string_view> Descriptions[] = {
    {AdDidLoad, "the advert is loaded"},
    {AdDidFailWithError, "the advert failed to load"},
    {AdDidDownLoadVideo, "the video is downloaded"},
    {AdViewRenderSuccess, "the advert is rendered"},
    {AdViewRenderFail, "the advert failed to render"},
    {AdWillVisible, "the advert will show"},
    {AdDidVisible, "the advert shows"},
    {AdWillClose, "the advert will close"},
    {AdDidClose, "the advert is closed"},
    {AdDidClick, "the advert was tapped"},
    {AdDidClickSkip, "the advert was skipped"},
    {AdDidPlayFinish, "the video has ended"},
    {AdServerRewardDidSucceed, "the network confirmed the reward"},
    {AdServerRewardDidFail, "the network refused the reward"},
    {GDPRPrivacy, "the privacy agreement changed"},
};

std::string_view describe(BUAdEventCode code) {
    for (const auto& [each, description] : Descriptions) {
        if (each == code) return description;
    }
    return "unknown";
}
} // namespace

BuAdSDKIOS::BuAdSDKIOS() {
    if (!Host::adverts().initIos(Settings::current().iosAdvertAppKey, _OnEventCallBack)) {
        logError("[BuAdSDKIOS] the SDK could not be started");
    }
}

bool BuAdSDKIOS::ShowRewardVideo(const std::string& slotId, const std::string& userId) {
    if (!Host::adverts().showIosRewardVideo({.slotId = slotId, .userId = userId, .extra = slotId})) return false;
    Host::device().showSpinner();
    return true;
}

void BuAdSDKIOS::_OnEventCallBack(const Host::IosAdvertEvent& event) {
    logInfo("[BuAdSDKIOS] event {}: {}", static_cast<int>(event.code), describe(event.code));
    switch (event.code) {
        case AdDidDownLoadVideo:
            return GetVideoManager().noteLoaded(event.extra);
        case AdDidFailWithError:
            logError("[BuAdSDKIOS] placement {}: error {}", event.extra, event.errorCode);
            [[fallthrough]];
        case AdViewRenderFail:
        case AdServerRewardDidFail:
            VideoManager::closeCallStaticMethod(event.extra + ",0");
            break;
        case AdDidClose:
            VideoManager::closeCallStaticMethod(event.extra + ",1");
            break;
        case AdDidPlayFinish:
            VideoManager::callStaticMethod(event.extra + ",1");
            break;
        case GDPRPrivacy:
            return logInfo("[BuAdSDKIOS] privacy agreed: {}", event.privacyAgreed);
        default:
            return;
    }
    Host::device().hideSpinner();
}
