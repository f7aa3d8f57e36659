// Real brawlers with their guns and abilities, put straight on the prefab root: for tests and benchmarks of shooting.
#pragma once

#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/BrawlerPrefab.h"

class BattleGunPrefab;
namespace component {
struct Launcher;
}

namespace Fighters {

// The server's skill id of a monster's ability is its launcher's id plus this.
constexpr int SkillIdBase = 2000000;
constexpr int AttacksPerSecond = 2;

// The player's hero if the id is the user's, else a partner.
std::shared_ptr<BrawlerPrefab> addHero(int64_t userId, Vec2 at, int gunId = DungeonGun::Water, int heroId = 1);
std::shared_ptr<BrawlerPrefab> addMonster(int64_t id, Vec2 at, int modelId = 3100001);
// Makes the monster use the ability, as the server does with GC_PLAYER_SHOOT.
void release(BrawlerPrefab& monster, int abilityId, int64_t targetId, int64_t time = 0);

// Adds a player in view and unarmed, with a body of the side's category. The camera follows the local player, who aims
// automatically.
std::shared_ptr<BattleBrawlerPrefab> addBattlePlayer(int64_t userId, Vec2 at, uint32_t side);
// Puts the gun into the player's hand, through its gun manager.
BattleGunPrefab& arm(BattleBrawlerPrefab& player, const element::Gun& gun);
BattleGunPrefab& arm(BattleBrawlerPrefab& player, int gunId);

// A launcher on the brawler's own entity, which shoots when its state says "Requested".
component::Launcher& addLauncher(BaseBrawlerPrefab& brawler, uint32_t side);

} // namespace Fighters
