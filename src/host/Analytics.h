// The analytics SDK and the attribution SDK's advertising ids.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "host/Host.h"

namespace Host {

class Analytics {
public:
    virtual ~Analytics() = default;

    virtual bool track(const std::string& event, const std::string& propertiesJson) = 0;
    virtual bool login(const std::string& userId) = 0;

    virtual bool getGoogleAdId(std::function<void(const std::string& id)> callback) = 0;
    virtual std::optional<std::string> getAdid() = 0;
    virtual std::optional<std::string> getIDFA() = 0;
};

} // namespace Host
