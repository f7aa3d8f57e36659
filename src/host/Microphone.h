// The permission to use the microphone. iOS tells its status and reports changes to one handler; Android is asked
// with a callback each time.
#pragma once

#include <functional>
#include <optional>

#include "host/Host.h"

namespace Host {

enum class MicStatus { Refused = 0, NotAsked = 1, Granted = 2 };

class Microphone {
public:
    using Callback = std::function<void(bool granted)>;

    virtual ~Microphone() = default;

    virtual std::optional<MicStatus> checkAudioStatus() = 0;
    // The answer goes to the authorization handler.
    virtual bool requestMic() = 0;
    // Opens the system's settings.
    virtual bool requestMicInSetting() = 0;
    // The latest handler is kept.
    virtual bool setMicAuthorizationHandler(Callback handler) = 0;

    virtual bool getMicPermission(Callback callback) = 0;
};

} // namespace Host
