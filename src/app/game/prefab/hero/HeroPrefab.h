// A plain white figure with a hero's body, to try the physics with.
// Nothing that runs makes one.
#pragma once

#include "app/game/Entity.h"

namespace classic {

class HeroPrefab : public EntityBody {
public:
    static std::shared_ptr<HeroPrefab> Create() { return std::make_shared<HeroPrefab>(); }

    HeroPrefab();
};

} // namespace classic
