// How walls stop brawlers and shots, and how brawlers stop shots, in the hub and in the matches of both generations.
#pragma once

#include <functional>

#include "engine/physics/PhysicsBody.h"

namespace Obstacles {

// Where a step by `offset` leads. A brawler slides along a wall at full speed, by `length`. A brawler who walks
// straight at it, in the direction `rad`, stays there, unless something else moves the brawler.
Vec2 CheckCollisionWall(Vec2 from, Vec2 offset, float rad, float length, const std::function<bool(Vec2)>& isBlocked);

// From a brawler's point to the middle of the feet. A shot flies at the height of the hands, and the hands of a brawler
// right in front of a wall are inside it. So walls stop a shot by its way on the ground, which begins here.
constexpr Vec2 MidFeet{0, 15};
// The width of a shot on the ground.
constexpr float GroundWidth = 6;

// Selects which of the bodies found by the filter count; without it, all do.
using Choice = std::function<bool(const PhysicsBody&)>;

bool areBetween(Vec2 from, Vec2 to, const PhysicsFilter& walls, const Choice& counts = {});
// `to`, or the place just inside the first wall on the way there.
Vec2 reach(Vec2 from, Vec2 to, const PhysicsFilter& walls, const Choice& counts = {});
// The muzzle, or the first body between the shooter's hands and the muzzle that a shot `width` wide meets: the bullet
// would begin behind that body. A body at the shooter's back doesn't count.
Vec2 reachPastPeople(Vec2 hands, Vec2 muzzle, float width, const PhysicsFilter& people, const Choice& counts);

} // namespace Obstacles
