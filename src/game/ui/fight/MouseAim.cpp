#include "game/ui/fight/MouseAim.h"

#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/ui/fight/AttackJoystick.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/SkillButton.h"

namespace {
bool covers(const Node* stick, float radius, Vec2 location) {
    return stick && stick->isVisible() && stick->toLocal(location).length() <= radius;
}
} // namespace

std::optional<Vec2> MouseAim::PointerOnMap() {
    const std::optional<Vec2> pointer = Input::pointer();
    if (!pointer) return std::nullopt;
    const auto& slots = G_GameDefined::slots();
    return (*pointer - slots.RootPoint) / slots.Scale;
}

MouseAim::MouseAim(std::shared_ptr<AttackJoystick> attack, std::shared_ptr<Node> skill)
    : _attack(std::move(attack)), _skill(std::move(skill)) {
    const auto began = [this](const Touch& touch) {
        _restingAt = touch.isMouse() ? std::nullopt : Input::pointer();
        aim();
        if (!touch.isMouse() || isOverStick(touch.location)) return false;
        _attack->Hold(true);
        return true;
    };
    const auto ended = [this](const Touch&) { _attack->Hold(false); };
    setTouchHandler({.began = began, .ended = ended, .cancelled = ended, .swallow = false, .last = true});
    // The map moves under a pointer that stands still.
    scheduleUpdate([this](float) { aim(); });
}

bool MouseAim::isOverStick(Vec2 location) const {
    return covers(_attack.get(), AttackJoystick::Radius, location) ||
           covers(_skill.get(), SkillButton::Radius, location);
}

void MouseAim::aim() {
    Entity* entity = ControllerMove::ControlledEntity();
    const std::optional<Vec2> pointer = Input::pointer();
    if (!entity || !pointer) return;
    const bool byHand = pointer != _restingAt && !isOverStick(*pointer);
    EntityManager::GetOrAddComponent<component::AutoAim>(*entity).handTarget = byHand ? PointerOnMap() : std::nullopt;
}
