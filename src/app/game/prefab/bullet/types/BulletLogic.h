// Who is hurt by a shot or a blade, and which client says so to the server.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace classic {
class Entity;
class Player;
namespace ActiveComponents {
struct Brawler;
}
} // namespace classic

namespace classic::BulletLogic {

// The brawler behind a body; null for walls and the like.
const ActiveComponents::Brawler* BrawlerOf(const Entity& entity);
// Nothing of that attacker's touches this player: he is dead, still in the air, or in a dungeon of the same side.
bool IsSpared(const Player& player, int64_t ownId);
// Whether this client reports the hit, of all that see it: the shooter's, or for a computer player the victim's.
bool CanAttack(int64_t brawlerId, int64_t ownId);
void SendHitArray(const std::vector<std::shared_ptr<Entity>>& hitArray, const Entity& bullet);
// Tells the player who was touched first, who may turn the bullet back; one that was turned before stays as it is.
void HitBrawler(Entity& bullet);

} // namespace classic::BulletLogic
