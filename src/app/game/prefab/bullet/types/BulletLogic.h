// Who is hurt by a shot or a blade, and which client reports it to the server.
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
// Whether the attacker can't hurt the player: he is dead, still in the air, or on the same side in a dungeon.
bool IsSpared(const Player& player, int64_t ownId);
// Whether this client reports the hit. The shooter's client does, but for a computer player's shot the victim's does.
bool CanAttack(int64_t brawlerId, int64_t ownId);
void SendHitArray(const std::vector<std::shared_ptr<Entity>>& hitArray, const Entity& bullet);
// Tells the first player who was touched; he may turn the bullet back. A bullet just turned back isn't turned again.
void HitBrawler(Entity& bullet);

} // namespace classic::BulletLogic
