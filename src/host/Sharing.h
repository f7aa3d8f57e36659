// Hands pictures and links to the photo album, the system's share sheet and the share SDK.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "host/Host.h"
#include "host/ShareSdk.h"

namespace Host {

struct ShareContent {
    std::string title;
    std::string text;
    std::string image; // an address or a file
    std::string url;
};

class Sharing {
public:
    using Done = std::function<void(bool succeeded)>;

    virtual ~Sharing() = default;

    // Both draw a QR code of `url` on the picture file `bgPath`. `platformType`: 1 a WeChat chat, 2 Moments.
    virtual bool savedShareImageToPhotos(const std::string& url, const std::string& bgPath, Done done) = 0;
    virtual bool shareQRImage(const std::string& url, const std::string& bgPath, int platformType, Done done) = 0;
    // The iOS host's own sheet.
    virtual bool shareWeb(const ShareContent& content, Done done) = 0;

    // The SDK's panel, from which the player picks one of `platforms`. `dismissed` may be empty.
    virtual bool openShare(const std::vector<umSharePlatform>& platforms, const ShareContent& content,
                           std::function<void()> dismissed, ShareCallback callback) = 0;
    virtual bool directShare(umSharePlatform platform, const ShareContent& content, ShareCallback callback) = 0;
};

} // namespace Host
