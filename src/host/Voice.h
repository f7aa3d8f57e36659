// The voice-room SDK of the phones. Its callbacks run only inside `Poll`.
#pragma once

#include <functional>
#include <string>

#include "host/Host.h"

namespace Host {

enum class VoiceNotice { Join = 0, Leave = 1 };

class Voice {
public:
    using Callback = std::function<void(int code, const std::string& room, int memberId)>;

    virtual ~Voice() = default;

    virtual bool InitEngine(const std::string& appId, const std::string& appKey, const std::string& userId) = 0;
    virtual bool RegisterFunc(Callback callback, VoiceNotice notice) = 0;
    virtual bool Poll() = 0;

    virtual bool JoinTeamRoom(const std::string& room, int timeoutMs) = 0;
    virtual bool QuitRoom(const std::string& room, int timeoutMs) = 0;

    virtual bool SetSpeakerEnable(bool enable) = 0;
    virtual bool SetMicEnable(bool enable) = 0;
    // 1 when the microphone may be used, 2 when it was refused.
    virtual bool SetSpeakMode(int mode) = 0;
    virtual bool adjustPlaybackSignalVolume(int volume) = 0;
    virtual bool pauseGVoice() = 0;
    virtual bool resumeGVoice() = 0;
};

} // namespace Host
