// Makes bullet prefabs for the launcher system and the contact systems.
#pragma once

#include <memory>

#include "game/esc/ComponentTypes.h"

class BaseBulletPrefab;

namespace PrefabFactory {

// For BULLET, FIXED_BULLET and CHOP; any other type is logged and gives null.
std::shared_ptr<BaseBulletPrefab> CreateBulletPrefab(G_COMPONENT_TYPES type);

} // namespace PrefabFactory
