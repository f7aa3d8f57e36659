#include "game/esc/system/MoveContactSystem.h"

#include "engine/physics/Physics.h"
#include "game/esc/Entity.h"
#include "game/prefab/body/BodyDefined.h"
#include "game/utility/Obstacles.h"

namespace {

constexpr Size Feet{40, 30};

bool isBlocked(Vec2 at) {
    bool blocked = false;
    Physics::queryRect({at - Vec2{Feet.width / 2, 0}, Feet}, {BodyCategoryTypes::Hero, BodyCollisionTypes::HeroMove},
                       [&](PhysicsBody&) {
                           blocked = true;
                           return false;
                       });
    return blocked;
}

} // namespace

void MoveContactSystem::Move(component::MoveContact& moveContactC, Vec2 from, Vec2 offset, float step) {
    moveContactC.step = step;
    moveContactC.from = from;
    moveContactC.offset = offset;
    const Entity& entity = *moveContactC.Entity();
    const auto* moveC = entity.GetEnabled<component::Move>();
    if (!moveC) return moveContactC.Disable();
    if (offset == Vec2{}) return;

    entity.Get<component::Point>()->Set(Obstacles::CheckCollisionWall(from, offset, moveC->rad, step, isBlocked));
}
