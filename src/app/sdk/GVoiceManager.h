// The team's voice room, on phones; elsewhere nothing reaches the voice engine. The speaker and microphone switches
// are stored in GameInfo, by the caller, before it calls here.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "host/Voice.h"

namespace GVoiceManager {

enum class SpeakMode { Granted = 1, Refused = 2 };

void initEngine(int64_t userId);
// `roomType`: 1 through automatic matching, 2 through an invitation.
void setRoomId(std::string roomId, std::optional<int> roomType = {});
// "" when there is none.
const std::string& getRoomId();
int getRoomType();

// Only while the speaker or the microphone is switched on. The first join asks for the microphone.
void joinRoom(const std::string& roomId);
// Also cancels a join that is still waiting.
void leaveRoom();
bool isInGVoiceRoom();

// Outside a room, joins the room that was set; the join then applies both stored switches.
void setSpeakerEnable(bool enable);
void setMicEnable(bool enable);
void setSpeakMode(SpeakMode mode);
void pauseGVoice();
void resumeGVoice();
void adjustPlaybackSignalVolume(int volume);

// Once a frame: the engine's callbacks run inside.
void poll();
void registerFunc(Host::Voice::Callback func, Host::VoiceNotice index);

} // namespace GVoiceManager
