// How high each hero holds each gun: the point, from the brawler's feet, where the gun is drawn and its shots leave.
// Nothing for an unknown hero or gun.
#pragma once

#include <optional>

#include "engine/Geometry.h"

namespace BattleGunPointMap {
std::optional<Vec2> Get(int hero, int gun);
}

namespace DungeonGunPointMap {
std::optional<Vec2> Get(int hero, int gun);
}
