// The traps of the first generation's maps.
#pragma once

#include "app/mapinfo/MapRecords.h"

namespace classic::TriggerFactory {

// Takes the rectangle that the map gives, and answers the trap with its place and the area where it hurts.
MapTrap createRectByData(MapTrap trap);

} // namespace classic::TriggerFactory
