// Players' photos from the web, kept by address until the modules are reset.
#pragma once

#include <string>

#include "engine/Sprite.h"

// A square photo; empty until one has arrived.
class PhotoHead : public Sprite {
public:
    void SetSize(float side);
    // "" shows none. Of several addresses the last counts, whichever answers first.
    void SetUrl(const std::string& url);

private:
    void _Show(Frame photo);

    std::string _url;
    float _side = 0;
};

namespace G_PhotoCache {
inline std::shared_ptr<PhotoHead> CreateHead() { return std::make_shared<PhotoHead>(); }
} // namespace G_PhotoCache
