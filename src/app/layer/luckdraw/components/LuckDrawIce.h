// The ice over a wheel on which no draw can be made now.
#pragma once

#include "engine/Node.h"

class Particles;
class Sprite;

class LuckDrawIce : public Node {
public:
    LuckDrawIce();

    // Does nothing if the state is the same. With `animated` the change has sound and motion.
    void freeze(bool frozen, bool animated);

private:
    bool _frozen = false;
    std::shared_ptr<Sprite> _ice;
    std::shared_ptr<Particles> _particleSys;
};
