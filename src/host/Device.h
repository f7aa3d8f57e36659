// What the host application knows about the device, and its few pieces of system UI.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "host/Host.h"

namespace Host {

// What `getDeviceId` gives when the player has refused the permission to read it.
constexpr std::string_view PermissionDenied = "PERMISSION_DENIED";
// What `getDeviceId` gives if a new id can't be saved: the account that depends on it would be lost at the next start.
constexpr std::string_view NothingKept = "NOTHING_KEPT";

class Device {
public:
    virtual ~Device() = default;

    // The same at every start. On iOS it lies in the keychain and survives a reinstall.
    virtual std::string getDeviceId() = 0;
    // The store that distributed this copy on Android, elsewhere the platform's name.
    virtual std::string getChannelId() = 0;
    virtual std::optional<std::string> getPushDeviceToken() = 0;

    // The forced application update: Android starts its own, iOS opens the store page.
    virtual bool checkUpgrade() = 0;
    virtual bool openAppStore(const std::string& appStoreUrl) = 0;

    virtual bool setLandscape() = 0;
    virtual bool hideBottomBar() = 0;
    // The system's own busy indicator.
    virtual bool showSpinner() = 0;
    virtual bool hideSpinner() = 0;

    // The latest handler is kept. The volume runs from 0 to 1.
    virtual bool setVolumeChangeHandler(std::function<void(float volume)> handler) = 0;
};

} // namespace Host
