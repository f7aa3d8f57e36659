#include "app/layer/fight/controls/PointerAim.h"

#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "engine/Input.h"

std::optional<Vec2> classic::PointerAim(const Player& player) {
    const std::optional<Vec2> pointer = Input::pointer();
    if (!pointer || !player.parent()) return std::nullopt;
    return player.parent()->toLocal(*pointer) - player.Movement().CurrPos();
}
