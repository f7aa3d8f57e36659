// Players' head pictures. A photo is either the id of a hero, whose packaged head it shows, or a web address. Strangers
// choose these addresses, so only the hosts of `Settings::photoHosts` are asked, over https, and large pictures are
// refused. The others are kept in a small size until the modules are reset. Any other photo shows the default head.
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
// The sign beside a player's name; 1 is a man.
std::shared_ptr<Sprite> CreateSexSign(int sex);
} // namespace G_PhotoCache
