// Areas of the field that are shelled. Every client draws the same bombs from the room's seed, and reports those that
// hit its own player.
#pragma once

#include "app/layer/map/MapPart.h"

struct GC_BOMB_AREA_READY;

namespace classic {

class MapBombing : public MapPart {
public:
    using MapPart::MapPart;

    void Listen() override { hear(&MapBombing::receiveBoomReady); }

private:
    void receiveBoomReady(const GC_BOMB_AREA_READY& area);
    void shell(const GC_BOMB_AREA_READY& area);
    void land(Node& bomb, Vec2 target) const;
    bool judgeIsBoomSelf(Vec2 point) const;
};

} // namespace classic
