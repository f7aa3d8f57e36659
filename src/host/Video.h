// The phone's native video player, of which there is one at a time. It lies over everything that the game draws.
#pragma once

#include <functional>
#include <string>

#include "engine/Geometry.h"
#include "host/Host.h"

namespace Host {

class Video {
public:
    virtual ~Video() = default;

    // In screen points. `onCompleted` is called whenever a video has come to its end.
    virtual bool openPlayer(Rect area, std::function<void()> onCompleted) = 0;
    virtual bool closePlayer() = 0;
    virtual bool loadVideo(const std::string& url) = 0;
    virtual bool playVideo() = 0;
    virtual bool pauseVideo() = 0;
    virtual bool setPlayerVisible(bool visible) = 0;
};

} // namespace Host
