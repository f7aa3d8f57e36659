#include "app/layer/main/VoiceButtons.h"

#include "app/dialog/PublicDialog.h"
#include "app/events/LobbyEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/main/MainButtons.h"
#include "app/manager/DialogManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/sdk/GVoiceManager.h"
#include "app/utility/GameInfo.h"
#include "engine/Platform.h"
#include "engine/ui/ControlButton.h"
#include "game/ui/fight/DesktopKeys.h"
#include "host/Microphone.h"

namespace {
constexpr Size SwitchSize{51, 53};

std::string switchFace(VoiceButtons::Place place, std::string_view inLobby, std::string_view inMatch, bool enable) {
    if (place == VoiceButtons::Place::Match) return fmt::format("#btn_{}_{}.png", inMatch, enable);
    return fmt::format("#main_btn_{}_{}.png", inLobby, enable ? "enable" : "disable");
}
} // namespace

VoiceButtons::VoiceButtons(Direction direction, Place place) : _place(place) {
    _speakBtn = addChild(ControlButton::create({}, SwitchSize, [this] { _OnSpeaker(); }));
    _micBtn = addChild(ControlButton::create({}, SwitchSize, [this] { _OnMic(); }),
                       direction == Direction::Vertical ? Vec2{0, -60} : Vec2{65, 0});
    _speakBtn->setName("speaker");
    _micBtn->setName("microphone");
    updateEarState(GameInfo::getSpeakerEnable());
    updateMicState(GameInfo::getMicEnable());

    if (_place == Place::Lobby) {
        followTeam();
    } else {
        DesktopKeys::AddShortcut(*_speakBtn, Key::V, {SwitchSize.width - 8, 4}, [this] { _OnSpeaker(); });
        DesktopKeys::LeaveClicks(*_micBtn);
    }
    // The sender of this event has already changed the setting.
    listen<UPDATE_MIC_ICON_STATE>(this, [this](const UPDATE_MIC_ICON_STATE& event) { showMic(event.enable); });
}

void VoiceButtons::followTeam() {
    const auto follow = [this] { setVisible(DataManager::gameModeData().memberCount != 1); };
    follow();
    listen<REFRESH_MAIN_SELECT_MODE>(this, follow);
    listen<REFRESH_MAIN_BIG_BUTTON>(this, follow);
}

void VoiceButtons::showSpeaker(bool enable) {
    _speakBtn->setFaces({.normal = switchFace(_place, "speaker", "earphone", enable)});
}

void VoiceButtons::showMic(bool enable) {
    _micBtn->setFaces({.normal = switchFace(_place, "mic", "micphone", enable)});
}

void VoiceButtons::updateEarState(bool enable) {
    showSpeaker(enable);
    if (!enable && GameInfo::getMicEnable()) {
        GameInfo::setMicEnable(false);
        updateMicState(false);
    }
    GVoiceManager::setSpeakerEnable(enable);
}

void VoiceButtons::updateMicState(bool enable) {
    showMic(enable);
    if (enable && !GameInfo::getSpeakerEnable()) {
        GameInfo::setSpeakerEnable(true);
        updateEarState(true);
    }
    GVoiceManager::setMicEnable(enable);
}

void VoiceButtons::_OnSpeaker() {
    const bool enable = !GameInfo::getSpeakerEnable();
    GameInfo::setSpeakerEnable(enable);
    updateEarState(enable);
    EventDataStatistics::event("VoiceEarState", Json::object({{"gameType", GameManager::getGameMode()},
                                                              {"speakState", enable ? "开启" : "关闭"}}));
}

void VoiceButtons::_OnMic() {
    Host::Microphone& microphone = Host::microphone();
    if (Platform::isIos()) {
        if (microphone.checkAudioStatus() == Host::MicStatus::Refused) {
            DialogManager::openDialog<PublicDialog>(
                {.type = PublicDialogType::micAccredit,
                 .sureCallback = [](BaseDialog&) { Host::microphone().requestMicInSetting(); }});
        } else {
            _ToggleMic();
        }
    } else if (Platform::isAndroid()) {
        microphone.getMicPermission([self = Weak<VoiceButtons>(this)](bool granted) {
            if (!granted) return Toast::show("语音功能需要麦克风权限，请前往设置中设置");
            if (self) self->_ToggleMic();
        });
    }
}

void VoiceButtons::_ToggleMic() {
    const bool enable = !GameInfo::getMicEnable();
    GameInfo::setMicEnable(enable);
    updateMicState(enable);
    EventDataStatistics::event("VoiceMicState", Json::object({{"gameType", GameManager::getGameMode()},
                                                              {"micState", enable ? "open" : "close"}}));
}
