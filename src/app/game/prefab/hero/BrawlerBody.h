// A player of the first generation's match in the physics world: a box that stands on his feet. The own player has a
// second one, with which he feels for what lies on the ground.
#pragma once

#include "app/game/Entity.h"

namespace classic {

class BrawlerBody : public EntityBody {
public:
    static std::shared_ptr<BrawlerBody> Create(const record::PlayerCombatInfo& info) {
        return std::make_shared<BrawlerBody>(info);
    }

    explicit BrawlerBody(const record::PlayerCombatInfo& info);

    void Move(Vec2 point);
};

} // namespace classic
