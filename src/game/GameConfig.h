// The constants of the match view, and the size of the map that is loaded.
#pragma once

#include "engine/Geometry.h"

namespace G_GAME_CONFIG {

// Draws every physics shape.
constexpr bool DEBUG = false;
// Of the prefab root.
constexpr float SCALE = 1;
// Of brawler models, guns and their effects.
constexpr float BRAWLER_SCALE = 0.8f;
// The edge of a grass or roof cell, in map units.
constexpr int TILE = 100;
constexpr float SPEED = 250;
constexpr int UPDATE_POINT_SPACE = 1;
// Where the bombing area's generator starts when it has no seed of its own.
constexpr int RANDOM_SEED = 0;

// The share of the view that lies left of, and below, the followed point.
float OFFSET();
// The screen in design points.
Size VIEW();
Vec2 VIEW_CENTER();
// 0 by 0 until a map is loaded.
Size MAP_SIZE();
void SetMapSize(Size size);

} // namespace G_GAME_CONFIG
