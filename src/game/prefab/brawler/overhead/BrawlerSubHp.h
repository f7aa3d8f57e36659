// One damage number: it hops out of a point on the map, fades and removes itself.
#pragma once

#include <optional>

#include "engine/Node.h"

class BrawlerSubHp : public Node {
public:
    struct Params {
        int brawlerType = 0; // the injured side, one of BrawlerForceTypes
        int hp = 0;
        bool isCrit = false;
        Vec2 point; // the brawler's feet
        std::optional<Color> color;
    };

    explicit BrawlerSubHp(const Params& data);
};
