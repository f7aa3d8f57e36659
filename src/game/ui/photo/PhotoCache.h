// Players' head pictures. A photo is the id of a hero, whose packaged head it then is, or a web address. Strangers
// choose those, so only the hosts of `Settings::photoHosts` are asked, over https, and a large picture isn't taken;
// what comes is kept small, until the modules are reset. Anything else is the default head.
#pragma once

#include <string>

#include "engine/Sprite.h"

// A square photo. The default head shows until the picture of a web address has arrived.
class PhotoHead : public Sprite {
public:
    void SetSize(float side);
    // Of several photos the last counts, whichever answers first.
    void SetUrl(const std::string& photo);
    void EnableGray(bool grey) { setGrey(grey); }

    // The picture of that address has come.
    void Receive(const std::string& url, const Frame& photo);

private:
    void _Show(Frame photo);

    std::string _url;
    float _side = 0;
};

namespace G_PhotoCache {
std::shared_ptr<PhotoHead> CreateHead(const std::string& photo = {}, float side = 70);
// What stands beside a player's name; 1 is a man.
std::shared_ptr<Sprite> CreateSexSign(int sex);
} // namespace G_PhotoCache
