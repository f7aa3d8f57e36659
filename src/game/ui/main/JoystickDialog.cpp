#include "game/ui/main/JoystickDialog.h"

#include "engine/Director.h"

void JoystickDialog::registerEndEventHandler(std::function<void()> handler) {
    registerTouchHandler([handler = std::move(handler)](Events phase, const Touch&) {
        if (phase == Events::Ended) handler();
    });
}

bool JoystickDialog::covers(Vec2 world) const {
    const Size screen = Director::size();
    return !Rect{0, 0, screen.width * 0.35f, screen.height * 0.6f}.contains(world);
}
