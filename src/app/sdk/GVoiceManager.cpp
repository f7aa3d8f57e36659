#include "app/sdk/GVoiceManager.h"

#include "Settings.h"
#include "app/layer/Toast.h"
#include "app/manager/data/DataManager.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "engine/Scheduler.h"
#include "host/Microphone.h"

namespace GVoiceManager {
namespace {
constexpr int RequestTimeoutMs = 5000;
constexpr float FirstJoinDelay = 0.6f;
constexpr float VolumeInRoom = 0.2f;

// Reset with the modules: the next player's login starts the engine again, with that player's id.
struct State {
    std::string roomId;
    int roomType = 0;
    std::optional<std::string> joinedRoom;
    bool initialised = false;
    Connection waitingJoin;
};

State& state() { return Modules::get<State>(); }

bool isEnabled() { return !Platform::isDesktop(); }

void join(const std::string& roomId) {
    state().waitingJoin.disconnect();
    if (Host::voice().JoinTeamRoom(roomId, RequestTimeoutMs)) state().joinedRoom = roomId;
}

void onJoined(int, const std::string&, int) {
    if (!isInGVoiceRoom()) return;
    setSpeakerEnable(GameInfo::getSpeakerEnable());
    setMicEnable(GameInfo::getMicEnable());
}

void onLeft(int, const std::string& room, int) {
    if (state().joinedRoom == room) state().joinedRoom.reset();
}

void askIosForMicrophone() {
    const auto status = Host::microphone().checkAudioStatus();
    if (status == Host::MicStatus::NotAsked) {
        Host::microphone().requestMic();
    } else if (status == Host::MicStatus::Refused) {
        setSpeakMode(SpeakMode::Refused);
        Toast::show(R"(麦克风不可用, 请在"设置"中允许"星火乱斗"访问麦克风)");
    } else {
        setSpeakMode(SpeakMode::Granted);
    }
}

void askAndroidForMicrophone() {
    Host::microphone().getMicPermission([](bool granted) {
        if (granted) return setSpeakMode(SpeakMode::Granted);
        Toast::show("语音功能需要麦克风权限，请前往设置中设置");
    });
}
} // namespace

void initEngine(int64_t userId) {
    if (!isEnabled()) return;
    registerFunc(onJoined, Host::VoiceNotice::Join);
    registerFunc(onLeft, Host::VoiceNotice::Leave);
    Host::voice().InitEngine(Settings::current().voiceAppId, Settings::current().voiceAppKey, std::to_string(userId));
    state().initialised = true;
}

void setRoomId(std::string roomId, std::optional<int> roomType) {
    state().roomId = std::move(roomId);
    if (roomType) state().roomType = *roomType;
}

const std::string& getRoomId() { return state().roomId; }
int getRoomType() { return state().roomType; }
bool isInGVoiceRoom() { return state().joinedRoom.has_value(); }

void joinRoom(const std::string& roomId) {
    DataManager::SetVolume(VolumeInRoom);
    if (!isEnabled() || isInGVoiceRoom() || roomId.empty()) return;
    if (!GameInfo::getSpeakerEnable() && !GameInfo::getMicEnable()) return;
    if (state().initialised) return join(roomId);
    initEngine(UserInfo::getUserId());
    Platform::isIos() ? askIosForMicrophone() : askAndroidForMicrophone();
    state().waitingJoin = Scheduler::once(FirstJoinDelay, [roomId] { join(roomId); });
}

void leaveRoom() {
    DataManager::SetVolume(1);
    State& voice = state();
    voice.waitingJoin.disconnect();
    voice.roomType = 0;
    const std::string room = voice.joinedRoom.value_or(voice.roomId);
    if (!voice.initialised || room.empty()) return;
    voice.joinedRoom.reset();
    voice.roomId.clear();
    Host::voice().QuitRoom(room, RequestTimeoutMs);
}

void setSpeakerEnable(bool enable) {
    if (!isEnabled()) return;
    if (!isInGVoiceRoom()) return joinRoom(state().roomId);
    Host::voice().SetSpeakerEnable(enable);
}

void setMicEnable(bool enable) {
    if (isInGVoiceRoom()) Host::voice().SetMicEnable(enable);
}

void setSpeakMode(SpeakMode mode) { Host::voice().SetSpeakMode(static_cast<int>(mode)); }
void pauseGVoice() { Host::voice().pauseGVoice(); }
void resumeGVoice() { Host::voice().resumeGVoice(); }

void adjustPlaybackSignalVolume(int volume) {
    if (isEnabled()) Host::voice().adjustPlaybackSignalVolume(volume);
}

void poll() {
    if (state().initialised) Host::voice().Poll();
}

void registerFunc(Host::Voice::Callback func, Host::VoiceNotice index) {
    if (isEnabled()) Host::voice().RegisterFunc(std::move(func), index);
}

} // namespace GVoiceManager
