// Players' head pictures. A photo is the id of a hero, whose packaged head it then is, or a web address, whose picture
// is kept until the modules are reset; anything else is the default head.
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
