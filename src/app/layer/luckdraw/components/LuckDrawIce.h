// The ice over a wheel that can't be drawn now.
#pragma once

#include "engine/Node.h"

class Particles;
class Sprite;

class LuckDrawIce : public Node {
public:
    LuckDrawIce();

    // Does nothing where that is so already; otherwise at once, or with its sound and motion.
    void freeze(bool frozen, bool animated);

private:
    bool _frozen = false;
    std::shared_ptr<Sprite> _ice;
    std::shared_ptr<Particles> _particleSys;
};
