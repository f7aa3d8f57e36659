// The register of the match's entities. Code that walks all players or all bullets finds them here.
#pragma once

#include <memory>
#include <vector>

namespace classic {
class Entity;
}

// An entity leaves its list when it is freed.
namespace classic::EntityFactory {

std::shared_ptr<Entity> CreateHeroEntity();
std::shared_ptr<Entity> CreateWallEntity();
std::shared_ptr<Entity> CreateBulletEntity();

const std::vector<Entity*>& GetPlayerEntity();
// Bullets that have ended but still show their explosion are listed too.
const std::vector<Entity*>& GetBulletEntity();

} // namespace classic::EntityFactory
