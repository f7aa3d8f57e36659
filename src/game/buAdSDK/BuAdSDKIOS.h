// The video manager's bridge to the advert SDK of iOS.
#pragma once

#include <string>

namespace Host {
struct IosAdvertEvent;
}

class BuAdSDKIOS {
public:
    // Starts the SDK.
    BuAdSDKIOS();

    // False when the host refuses.
    bool ShowRewardVideo(const std::string& slotId, const std::string& userId);

private:
    static void _OnEventCallBack(const Host::IosAdvertEvent& event);
};
