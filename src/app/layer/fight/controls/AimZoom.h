// The map's zoom while a control aims a weapon.
#pragma once

#include "app/events/ClassicMapEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "engine/Node.h"

namespace classic {

// Zooms after a moment, so that a short tap doesn't move the map; stop the action to keep the present scale. Nothing
// happens if the scene has left `sceneState` by then: the jump has a scale of its own.
inline ActionId zoomForAim(Node& control, float scale, int sceneState, std::optional<float> delay = {}) {
    constexpr float Pause = 0.2F;
    return control.after(Pause, [=] {
        if (GameManager::getSceneState() != sceneState) return;
        EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = scale, .isAction = true, .delay = delay});
    });
}

} // namespace classic
