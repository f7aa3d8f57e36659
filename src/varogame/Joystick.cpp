#include "varogame/Joystick.h"

#include "engine/Sprite.h"

namespace {
float angleOf(Vec2 offset) {
    const float angle = offset.angle() < 0 ? offset.angle() + 2 * Pi : offset.angle();
    return angle < 2 * Pi ? angle : 0;
}
} // namespace

std::shared_ptr<Joystick> Joystick::Create() { return std::make_shared<Joystick>(); }

Joystick::Joystick() {
    setCascadeOpacity(true);
    _background = addChild(Sprite::create());
    _knob = addChild(Sprite::create());
    const auto began = [this](const Touch& touch) {
        if (toLocal(touch.location).length() <= _radius) _OnTouchesBegan(touch);
        return false;
    };
    setTouchHandler({.began = began, .swallow = false, .last = true});
}

void Joystick::SetBackgroundSprite(std::string_view picture) { _background->setPicture(picture); }
void Joystick::SetStickSprite(std::string_view picture) { _knob->setPicture(picture); }

void Joystick::Enable(bool enabled) {
    _enabled = enabled;
    if (!enabled && _touch) _OnTouchesEnded(*_touch);
}

void Joystick::_OnTouchesBegan(const Touch& touch) {
    if (_touch || !_enabled || !isVisibleAll()) return;
    _following = Input::onTouch([this](TouchPhase phase, const Touch& heard) {
        if (TouchId() != heard.id) return;
        if (phase == TouchPhase::Moved) {
            read(State::Moved, heard);
        } else if (phase != TouchPhase::Began) {
            _OnTouchesEnded(heard);
        }
    });
    read(State::Began, touch);
}

void Joystick::_OnTouchesEnded(const Touch& touch) {
    if (TouchId() != touch.id) return;
    const Touch last = touch; // it may be `_touch` itself
    _touch.reset();
    if (const auto callback = _onTouch) callback(State::Ended, last);
    Rest();
    if (const auto callback = _onPoint) callback({}, 0, 0, State::Ended);
}

std::optional<int> Joystick::TouchId() const { return _touch ? std::optional(_touch->id) : std::nullopt; }

void Joystick::SetZero(float x, float y) {
    _point = {x, y};
    _knob->setPosition(_point);
}

void Joystick::Rest() {
    _touch.reset();
    _following.disconnect();
    SetZero(0, 0);
}

void Joystick::onExit() { Rest(); }

void Joystick::read(State state, const Touch& touch) {
    _touch = touch;
    const Vec2 offset = toLocal(touch.location);
    const Vec2 point = offset.length() > _radius ? offset.normalized() * _radius : offset;
    SetZero(point.x, point.y);
    if (const auto callback = _onTouch) callback(state, touch);
    if (const auto callback = _onPoint; callback && _touch) {
        callback(point, angleOf(offset), offset.lengthSquared(), state);
    }
}
