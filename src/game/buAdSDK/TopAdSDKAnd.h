// The video manager's bridge to the mediation SDK of Android's base package. It boils the SDK's events of one play
// down to one notice.
#pragma once

#include <optional>
#include <string>

#include "host/Adverts.h"

class TopAdSDKAnd {
public:
    static constexpr std::string_view SpinnerName = "TopAdSDKAndLoading";

    // Starts the SDK.
    TopAdSDKAnd();

    // False when the host refuses.
    bool ShowRewardVideo(const std::string& slotId);
    bool isAdReady() const;

    static void showLoadSign();
    static void hideLoadSign();

private:
    using EventCode = Host::MediationEvent::EventCode;

    // The reward is earned when all three have come, in any order.
    struct Play {
        bool started = false;
        bool ended = false;
        bool rewarded = false;
    };

    void _OnEventCallBack(const Host::MediationEvent& event);
    void _OnLoaded();
    void _SendEventCallBack(std::string slotId, bool result, EventCode eventType);
    void _ResetId();

    std::string _playSlot; // of the request that has had no notice yet
    Play _play;
    std::optional<std::string> _topAdslotId; // a request that waits for a load
};
