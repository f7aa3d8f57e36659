// The red marks on the ground that show where an attack is going to hit. They fill up over `seconds`, and stay until
// they are removed.
#pragma once

#include <memory>
#include <vector>

#include "engine/Geometry.h"

class Node;
class Sprite;

namespace WarnMarks {

std::shared_ptr<Node> Circle(float radius, float seconds);
// From the mark's position to the right.
std::shared_ptr<Node> Line(Size size, float seconds);

// A disc of that width and height, which doesn't fill up.
std::shared_ptr<Sprite> Disc(Size size);
constexpr int DiscOpacity = 153;
// The corners of a body that covers such a disc.
std::vector<Vec2> DiscOutline(Size size);

// Attacks hit the body of a brawler, which is this far above the feet that stand on the mark.
constexpr Vec2 FromFeetToBody{0, 40};

// Puts a picture on the prefab root, under what stands there.
void AddToGround(const std::shared_ptr<Node>& picture, Vec2 at);
int GroundZ(float y);

} // namespace WarnMarks
