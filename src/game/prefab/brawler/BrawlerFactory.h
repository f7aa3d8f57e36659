// Builds the brawlers of a dungeon from the server's records, with the components and elements of their side. The
// roster puts them on the map. Returns null and logs a line if the catalog lacks the hero, gun or monster.
#pragma once

#include <memory>

#include "game/prefab/brawler/BrawlerPrefab.h"

namespace BrawlerFactory {

std::shared_ptr<BrawlerPrefab> CreateSelf(const BrawlerSource& info);
std::shared_ptr<BrawlerPrefab> CreateComrades(const BrawlerSource& info);
std::shared_ptr<BrawlerPrefab> CreateEnemy(const BrawlerSource& info);

} // namespace BrawlerFactory
