#include "game/ui/battle/controls/BattleAimStick.h"

#include "engine/Sprite.h"
#include "game/esc/Entity.h"
#include "game/esc/components/Movement.h"
#include "game/ui/battle/controls/SlotParts.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/fight/MouseAim.h"

using State = Joystick::State;

namespace {
// A thumb that only rests on the stick trembles, and mustn't spoil the automatic aim.
constexpr float TrembleReach = 6;
} // namespace

BattleAimStick::BattleAimStick(std::initializer_list<Key> keys) {
    _press = addChild(Sprite::create("#prop_press.png"));
    _cancel = addChild(SlotParts::cancelMark());
    _sight = addChild(Sprite::create("#joystick_grenade_btn2.png"), {.scale = 0.6f});
    showMarks(false);

    _joystick = addChild(Joystick::Create());
    _joystick->SetRadius(RADIUS);
    _joystick->setTouchHandler({}); // it follows only the touches that it is handed
    _joystick->RegisterUpdateToucheCallBack([this](State state, const Touch& touch) {
        if (state == State::Began) return begin();
        if (state == State::Ended) return release(touch.location);
        if ((touch.location - touch.start).length() > TrembleReach) _steered = true;
        moveTo(touch.location);
    });
    _joystick->RegisterUpdatePointCallBack([this](Vec2 point, float, float, State state) {
        if (state == State::Moved && _steered) aim(point);
    });

    DesktopKeys::Bind(*this, keys, [this](bool pressed) { onKey(pressed); });
    scheduleUpdate([this](float) { followPointer(); });
    Enable();
}

void BattleAimStick::SetCancelPos(float x, float y) { _cancel->setPosition({x, y}); }

void BattleAimStick::Enable() {
    _enabled = true;
    const auto began = [this](const Touch& touch) {
        if (toLocal(touch.location).length() > RADIUS) return false;
        _joystick->_OnTouchesBegan(touch);
        return true;
    };
    setTouchHandler({.began = began});
}

// What lies below gets the touches meanwhile.
void BattleAimStick::Disable() {
    _enabled = false;
    setTouchHandler({});
    Reset();
}

void BattleAimStick::SetSight(float x, float y) {
    _sight->setPosition({x, y});
    _joystick->SetZero(x, y);
}

void BattleAimStick::Reset() {
    _joystick->Rest();
    if (_dragging) end();
}

void BattleAimStick::begin() {
    if (!_enabled || _dragging || !CanBegin()) return;
    _dragging = true;
    _onCancel = _steered = false;
    _press->setColor(SlotParts::White);
    _sight->setPosition({});
    showMarks(true);
    OnBegin();
}

void BattleAimStick::moveTo(Vec2 location) {
    if (!_dragging) return;
    const bool onCancel = toLocal(location).distanceTo(_cancel->position()) <= SlotParts::CancelReach;
    if (std::exchange(_onCancel, onCancel) == onCancel) return;
    _press->setColor(onCancel ? SlotParts::Red : SlotParts::White);
    OnCancelChange(onCancel);
}

void BattleAimStick::aim(Vec2 point) {
    if (!_dragging) return;
    _sight->setPosition(point);
    OnAim(point);
}

void BattleAimStick::release(Vec2 location) {
    if (!_dragging) return;
    moveTo(location);
    end();
    if (!_onCancel) OnRelease();
}

void BattleAimStick::end() {
    _dragging = _keyAims = false;
    showMarks(false);
    OnEnd();
}

void BattleAimStick::showMarks(bool shown) {
    _press->setVisible(shown);
    _cancel->setVisible(shown);
    _sight->setVisible(shown && Reach() > 0);
}

void BattleAimStick::onKey(bool pressed) {
    if (pressed && !_dragging) {
        begin();
        _keyAims = _dragging;
        followPointer();
    } else if (!pressed && _keyAims) {
        followPointer();
        release(Input::pointer().value_or(toWorld(Vec2{})));
    }
}

// Reads the pointer as the stick would have to be pushed to aim there.
void BattleAimStick::followPointer() {
    if (!_keyAims) return;
    const std::optional<Vec2> target = MouseAim::PointerOnMap();
    const Entity* own = ControllerMove::ControlledEntity();
    if (!target || !own) return;
    moveTo(*Input::pointer());
    if (Reach() <= 0) return;
    const Vec2 offset = *target - own->Get<component::Point>()->Get();
    aim(offset * (RADIUS / std::max(offset.length(), Reach())));
}
