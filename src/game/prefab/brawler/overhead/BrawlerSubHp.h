// One damage number: it hops out of a point on the map, fades and removes itself.
#pragma once

#include <optional>

#include "engine/Node.h"

class BrawlerSubHp : public Node {
public:
    static constexpr float Phase = 0.2f; // seconds for the hop, and again for the fade
    static constexpr int MapZ = 1000;    // over all brawlers

    struct Params {
        int brawlerType = 0; // the injured side, one of BrawlerForceTypes
        int hp = 0;
        bool isCrit = false;
        Vec2 point; // the brawler's feet
        std::optional<Color> color;
        float size = 32;
        float endScale = 1.5f;
    };

    explicit BrawlerSubHp(const Params& data);
};
