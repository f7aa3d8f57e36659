// Shared by the numbers that jump off a brawler who is hit, in a dungeon and in a battle.
#pragma once

#include <functional>
#include <string>

#include "engine/Geometry.h"

class Node;

namespace HitNumber {
// The fonts draw the double quote as the mark of a critical hit.
std::string text(int hp, bool isCrit);

// Puts the number somewhere near the point, from where it hops aside and then fades, each for `phase` seconds.
void hopAside(Node& number, Vec2 from, float phase, float endScale, std::function<void(Node&)> faded = {});
} // namespace HitNumber
