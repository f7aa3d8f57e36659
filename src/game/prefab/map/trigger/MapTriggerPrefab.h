// All of the hub's older trigger areas, one for each building of the table main_collision.
// Nothing that runs makes them.
#pragma once

#include "engine/Node.h"

class MapTriggerPrefab : public Node {
public:
    static std::shared_ptr<MapTriggerPrefab> Create() { return std::make_shared<MapTriggerPrefab>(); }

    MapTriggerPrefab();
};
