// How walls stop whoever walks and shoots, and people a shot, in the village and in the matches of both generations.
#pragma once

#include <functional>

#include "engine/physics/PhysicsBody.h"

namespace Obstacles {

// Where a step by `offset` leads. Along a wall one goes as fast as beside it, by `length`; but whoever walks straight
// at it, in the direction `rad`, stays there, unless something else draws him along.
Vec2 CheckCollisionWall(Vec2 from, Vec2 offset, float rad, float length, const std::function<bool(Vec2)>& isBlocked);

// From a brawler's point to the middle of his feet. A shot flies at the height of the hands, which for whoever stands
// right before a wall is inside it; so walls stop a shot by its way on the ground, which begins here.
constexpr Vec2 MidFeet{0, 15};
// Of what meets the walls there.
constexpr float GroundWidth = 6;

// Which of the bodies that the filter finds count; without it, all do.
using Choice = std::function<bool(const PhysicsBody&)>;

bool areBetween(Vec2 from, Vec2 to, const PhysicsFilter& walls, const Choice& counts = {});
// `to`, or the place just inside the first wall on the way there.
Vec2 reach(Vec2 from, Vec2 to, const PhysicsFilter& walls, const Choice& counts = {});
// From the shooter's hands to the muzzle, or to the first body on that way that a shot `width` wide meets: whoever
// stands there would be behind the bullet. Who clings to the shooter's back is spared.
Vec2 reachPastPeople(Vec2 hands, Vec2 muzzle, float width, const PhysicsFilter& people, const Choice& counts);

} // namespace Obstacles
