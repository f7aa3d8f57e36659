#include "engine/ui/Control.h"

#include "engine/Audio.h"
#include "engine/Modules.h"
#include "engine/Reach.h"
#include "engine/ui/LatestTap.h"

namespace {
struct Click {
    std::function<void()> play;
    bool isMuted = false; // for the current tap
};
} // namespace

Control::Control() {
    setAnchor(Anchor::Center);
    setCascadeOpacity(true);
    setCascadeColor(true);
    setTouchHandler({.began = [this](const Touch& touch) { return begin(touch); },
                     .moved = [this](const Touch& touch) { follow(touch); },
                     .ended = [this](const Touch& touch) { finish(touch, false); },
                     .cancelled = [this](const Touch& touch) { finish(touch, true); },
                     .wheel = [this](Vec2 location, float) { return _enabled && stopsWheel() && covers(location); }});
}

void Control::setEnabled(bool enabled) {
    _enabled = enabled;
    if (!enabled) forfeitTap();
}

void Control::setSwallowTouches(bool swallow) {
    TouchHandler handler = *touchHandler();
    handler.swallow = swallow;
    setTouchHandler(std::move(handler));
}

void Control::installClick(std::function<void()> play) { Modules::get<Click>().play = std::move(play); }

void Control::answerTap(const std::function<void()>& answer) {
    if (!answer) return;
    if (const auto& tap = Input::currentRelease()) {
        LatestTap& latest = Modules::get<LatestTap>();
        if (!latest.isMeant(*tap)) return;
        latest.note(*tap);
    }
    const SoundHandle before = Audio::latestEffect();
    Modules::get<Click>().isMuted = false;
    answer();
    const auto& [click, isMuted] = Modules::get<Click>(); // `answer` may have reset the modules
    if (click && !isMuted && Audio::latestEffect() == before) click();
}

void Control::muteClick() { Modules::get<Click>().isMuted = true; }

void Control::forfeitTap() {
    _forfeited = true;
    setPressed(false);
}

void Control::setPressed(bool pressed) {
    if (std::exchange(_pressed, pressed) != pressed) pressChanged();
}

// The wheel reaches a list through its own buttons, but not through a mask in front of it.
bool Control::stopsWheel() const {
    for (const Node* above = parent(); above; above = above->parent()) {
        if (const auto handler = above->touchHandler(); handler && handler->overhears) return false;
    }
    return touchHandler()->swallow;
}

bool Control::begin(const Touch& touch) {
    if (!_enabled || !covers(touch.location)) return false;
    // A second finger presses nothing, but doesn't reach the nodes below either.
    if (_touchId) return true;
    _touchId = touch.id;
    _forfeited = false;
    _wasInFront = Input::reaches(*this, touch.location);
    setPressed(true);
    touchDown(touch);
    return true;
}

void Control::follow(const Touch& touch) {
    if (_touchId != touch.id) return;
    setPressed(!_forfeited && covers(touch.location));
    touchMoved(touch);
}

void Control::finish(const Touch& touch, bool cancelled) {
    if (_touchId != touch.id) return;
    _touchId.reset();
    setPressed(false);
    const bool isCovered = !isVisibleAll() || (_wasInFront && !Input::reaches(*this, touch.location));
    const bool inside = !_forfeited && covers(touch.location) && !isCovered;
    touchUp(touch, cancelled ? Release::Cancelled : inside ? Release::Inside : Release::Outside);
}
