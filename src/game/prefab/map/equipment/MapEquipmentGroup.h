// The items of one drop message, jumping onto the map.
#pragma once

#include "game/prefab/map/DropGroup.h"

struct GC_ADD_EQUIP;

class MapEquipmentGroup : public DropGroup {
public:
    // Items that can't be shown are left out.
    explicit MapEquipmentGroup(const GC_ADD_EQUIP& data);
};
