#include "game/ui/fight/AimStick.h"

#include "engine/Sprite.h"
#include "game/esc/components/Movement.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/fight/MouseAim.h"

using State = Joystick::State;

AimStick::AimStick(const Look& look, std::initializer_list<Key> keys) : _look(look) {
    addChild(_look.press);
    addChild(_look.cancel, 1);
    _sight = addChild(Sprite::create("#joystick_grenade_btn2.png"), {.scale = 0.6f, .z = 1});
    for (const auto& mark : {_look.press, _look.cancel, _sight}) mark->setVisible(false);

    _joystick = addChild(Joystick::Create());
    _joystick->SetRadius(_look.radius);
    _joystick->setTouchHandler({}); // it follows only the touches that it is handed
    _joystick->RegisterUpdateToucheCallBack([this](State state, const Touch& touch) {
        if (state == State::Began) return begin();
        if (state == State::Ended) return release(touch.location);
        if ((touch.location - touch.start).length() > _look.trembleReach) _steered = true;
        moveTo(touch.location);
    });
    _joystick->RegisterUpdatePointCallBack([this](Vec2 point, float, float, State state) {
        if (state == State::Moved && _steered) aim(point);
    });
    DesktopKeys::Bind(*this, keys, [this](bool pressed) { onKey(pressed); });
    scheduleUpdate([this](float) { followPointer(); });
    Enable();
}

void AimStick::SetCancelPos(float x, float y) { _look.cancel->setPosition({x, y}); }

void AimStick::Enable() {
    _enabled = true;
    const auto began = [this](const Touch& touch) {
        if (toLocal(touch.location).length() > _look.radius) return false;
        _joystick->_OnTouchesBegan(touch);
        return true;
    };
    setTouchHandler({.began = began});
}

// Meanwhile the controls below get the touches.
void AimStick::Disable() {
    _enabled = false;
    setTouchHandler({});
    Reset();
}

void AimStick::SetSight(float x, float y) {
    _sight->setPosition({x, y});
    _joystick->SetZero(x, y);
}

void AimStick::PointAt(Vec2 offset) {
    if (Reach() <= 0) return;
    const Vec2 knob = offset * (_look.radius / Reach());
    SetSight(knob.x, knob.y);
}

void AimStick::Reset() {
    _joystick->Rest();
    if (_dragging) end();
}

void AimStick::begin() {
    if (!_enabled || _dragging || !CanBegin()) return;
    _dragging = true;
    _onCancel = _steered = false;
    _look.press->setColor(Colors::White);
    _sight->setPosition({});
    ShowMarks(true);
    OnBegin();
}

void AimStick::moveTo(Vec2 location) {
    if (!_dragging) return;
    const bool onCancel = IsOnCancel(toLocal(location) - _look.cancel->position());
    if (std::exchange(_onCancel, onCancel) == onCancel) return;
    _look.press->setColor(onCancel ? Colors::Red : Colors::White);
    OnCancelChange(onCancel);
}

void AimStick::aim(Vec2 knob) {
    if (!_dragging) return;
    _sight->setPosition(knob);
    OnAim(knob * (Reach() / _look.radius));
}

void AimStick::release(Vec2 location) {
    if (!_dragging) return;
    moveTo(location);
    end();
    if (!_onCancel) OnRelease();
}

void AimStick::end() {
    _dragging = _keyAims = false;
    ShowMarks(false);
    OnEnd();
}

void AimStick::ShowMarks(bool shown) {
    _look.press->setVisible(shown);
    _look.cancel->setVisible(shown);
    _sight->setVisible(shown && Reach() > 0);
}

void AimStick::onKey(bool pressed) {
    if (pressed && !_dragging) {
        begin();
        _keyAims = _dragging;
        followPointer();
    } else if (!pressed && _keyAims) {
        followPointer();
        release(Input::pointer().value_or(toWorld(Vec2{})));
    }
}

// Pushes the stick as far as it takes to aim at the pointer.
void AimStick::followPointer() {
    if (!_keyAims) return;
    const std::optional<Vec2> target = MouseAim::PointerOnMap();
    const auto* pointC = ControllerMove::Controlled<component::Point>();
    if (!target || !pointC) return;
    moveTo(*Input::pointer());
    if (Reach() <= 0) return;
    const Vec2 offset = *target - pointC->Get();
    aim(offset * (_look.radius / std::max(offset.length(), Reach())));
}
