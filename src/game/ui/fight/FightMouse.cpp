#include "game/ui/fight/FightMouse.h"

#include "game/ui/fight/DesktopKeys.h"

FightMouse::FightMouse(Node& trigger, std::function<void(bool held)> hold) : _trigger(&trigger) {
    keep(Input::aimClicks([this] { return isFiring(); }, DesktopKeys::LeavesClicks));
    const auto began = [this, hold](const Touch& touch) {
        if (!touch.isMouse() || !isFiring()) return false;
        hold(true);
        return true;
    };
    const auto ended = [hold](const Touch&) { hold(false); };
    setTouchHandler({.began = began, .ended = ended, .cancelled = ended, .swallow = false, .last = true});
}

bool FightMouse::isFiring() const { return _trigger && DesktopKeys::AreHeardBy(*_trigger); }
