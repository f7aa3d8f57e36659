#include "game/ui/fight/MouseAim.h"

#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/ui/fight/AttackJoystick.h"
#include "game/ui/fight/ControllerMove.h"

namespace {
void aim() {
    Entity* entity = ControllerMove::ControlledEntity();
    if (!entity || !Input::pointer()) return;
    EntityManager::GetOrAddComponent<component::AutoAim>(*entity).handTarget =
        Input::isPointing() ? MouseAim::PointerOnMap() : std::nullopt;
}
} // namespace

std::optional<Vec2> MouseAim::PointerOnMap() {
    const std::optional<Vec2> pointer = Input::pointer();
    if (!pointer) return std::nullopt;
    const auto& slots = G_GameDefined::slots();
    return (*pointer - slots.RootPoint) / slots.Scale;
}

MouseAim::MouseAim(std::shared_ptr<AttackJoystick> attack)
    : FightMouse(*attack, [attack](bool held) {
          aim();
          attack->Hold(held);
      }) {
    // The map moves under a pointer that stands still.
    scheduleUpdate([](float) { aim(); });
}
