#include "game/esc/system/MoveContactSystem.h"

#include "engine/physics/Physics.h"
#include "game/esc/Entity.h"
#include "game/prefab/body/BodyDefined.h"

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

// A walker slides its whole step, whatever the angle. One that a pull has overcome only goes where it is dragged.
Vec2 slideOf(const component::MoveContact& contactC, float rad) {
    const float step = contactC.step;
    if (step <= 0) return contactC.offset;
    return {std::cos(rad) > 0 ? step : -step, std::sin(rad) > 0 ? step : -step};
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

    Vec2 slide = slideOf(moveContactC, moveC->rad);
    if (isBlocked(from + Vec2{offset.x, 0})) {
        slide.x = 0;
    } else if (isBlocked(from + Vec2{0, offset.y})) {
        slide.y = 0;
    } else {
        return;
    }
    entity.Get<component::Point>()->Set(isBlocked(from + slide) ? from : from + slide);
}
