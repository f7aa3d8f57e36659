// The link that opened the application, and links that arrive while it runs.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "host/Host.h"

namespace Host {

class DeepLinks {
public:
    virtual ~DeepLinks() = default;

    virtual std::optional<std::string> getDeepLinkUrl() = 0;
    virtual bool cleanDeepLinkUrl() = 0;
    // The latest handler is kept.
    virtual bool setDeepLinkHandler(std::function<void(const std::string& url)> handler) = 0;
};

} // namespace Host
