// The experience balls of one monster, scattered where it died.
#pragma once

#include "game/prefab/map/DropGroup.h"

class MapExpGroup : public DropGroup {
public:
    MapExpGroup(Vec2 point, int count);
};
