// The match manager's handlers of what the phone reports: its volume and the microphone's permission.
#include "app/events/SocialEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/sdk/GVoiceManager.h"
#include "app/utility/GameInfo.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "host/Device.h"
#include "host/Microphone.h"

namespace {
constexpr float VoiceRoomRate = 0.4f;

struct State {
    std::optional<float> iosVolume;
};

State& state() { return Modules::lasting<State>(); }
} // namespace

void GameManager::addVolumeChangeHandler() {
    if (!Platform::isIos()) return;
    Host::device().setVolumeChangeHandler([](float volume) { state().iosVolume = volume; });
}

std::optional<float> GameManager::adjustGameVolume() {
    const std::optional<float> full = Platform::isAndroid() ? 1.f : state().iosVolume;
    if (!full) return std::nullopt;
    return *full * (GVoiceManager::isInGVoiceRoom() ? VoiceRoomRate : 1);
}

void GameManager::addMicPermissionHandler() {
    if (!Platform::isIos()) return;
    Host::microphone().setMicAuthorizationHandler([](bool granted) {
        using GVoiceManager::SpeakMode;
        GVoiceManager::setSpeakMode(granted ? SpeakMode::Granted : SpeakMode::Refused);
        if (granted) return;
        GameInfo::setMicEnable(false);
        EventManager::dispatchEvent(UPDATE_MIC_ICON_STATE{.enable = false});
    });
}

void GameManager::hideBottomBar() {
    if (Platform::isAndroid()) Host::device().hideBottomBar();
}
