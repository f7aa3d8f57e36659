// The obstacles on the first generation's maps, as invisible bodies in the physics world.
#pragma once

#include "app/game/Entity.h"

namespace classic {

// Stops players and bullets.
class WallPrefab : public EntityBody {
public:
    static std::shared_ptr<WallPrefab> Create(Size size) { return std::make_shared<WallPrefab>(size); }

    explicit WallPrefab(Size size);
};

// Stops players only.
class RiverPrefab : public EntityBody {
public:
    static std::shared_ptr<RiverPrefab> Create(Size size) { return std::make_shared<RiverPrefab>(size); }

    explicit RiverPrefab(Size size);
};

} // namespace classic
