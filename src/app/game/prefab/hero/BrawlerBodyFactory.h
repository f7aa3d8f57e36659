// The shapes of a player in the physics world.
#pragma once

#include <memory>
#include <vector>

class PhysicsBody;
namespace record {
struct PlayerCombatInfo;
}

namespace classic::BrawlerBodyFactory {

// A box that stands on the player's feet, larger for a boss. The local player has a second one, which detects items on
// the ground.
std::vector<std::shared_ptr<PhysicsBody>> CreateBody(const record::PlayerCombatInfo& info);

} // namespace classic::BrawlerBodyFactory
