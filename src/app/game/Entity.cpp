#include "app/game/Entity.h"

#include "engine/physics/PhysicsBody.h"

namespace classic {

Entity* EntityOf(const PhysicsBody& body) {
    const auto* node = dynamic_cast<const EntityBody*>(body.owner());
    return node ? &node->GetEntity() : nullptr;
}

} // namespace classic
