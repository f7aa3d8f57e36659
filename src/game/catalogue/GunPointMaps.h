// How high each hero holds each gun: the point, from the brawler's feet, where the gun is drawn and its shots leave.
// Nothing for an unknown hero or gun: the height in the gun's own entry then counts.
#pragma once

#include <optional>

#include "engine/Geometry.h"

namespace BattleGunPointMap {
std::optional<Vec2> Get(int hero, int gun);
}

namespace DungeonGunPointMap {
std::optional<Vec2> Get(int hero, int gun);
}
