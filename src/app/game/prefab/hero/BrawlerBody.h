// The physics body of a player in the first generation's match: a box that stands on his feet. The local player has a
// second one, which detects items on the ground.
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
