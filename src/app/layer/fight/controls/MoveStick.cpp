#include "app/layer/fight/controls/MoveStick.h"

#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "engine/Sprite.h"
#include "game/ui/fight/DesktopKeys.h"

namespace classic {
namespace {

constexpr int Resting = 120, Active = 255; // opacities
constexpr float CapInset = 22;             // from the rim to a key cap's middle
constexpr float SmallestTurn = toRadians(15);
constexpr float AreaShare = 2.5F; // the touch area's size, in distances of the resting place from the corner

// Of two opposite keys, the later one counts.
Vec2 directionOf(const std::vector<Key>& keys) {
    Vec2 direction;
    for (const Key key : keys) {
        if (key == Key::A) direction.x = -1;
        if (key == Key::D) direction.x = 1;
        if (key == Key::S) direction.y = -1;
        if (key == Key::W) direction.y = 1;
    }
    return direction;
}

} // namespace

MoveStick::MoveStick()
    : _art(addChild(Node::create())),
      _bg(_art->addChild(Sprite::create("#joystick_bg_left.png"))),
      _knob(_art->addChild(Sprite::create("#joystick_grenade_btn1.png"))),
      _radius((_bg->width() - _knob->width()) / 2) {
    _art->setCascadeOpacity(true);
    DesktopKeys::StepBack(*_art);
    _bg->setOpacity(Resting);
    const Vec2 middle = _bg->size().center();
    DesktopKeys::AddMoveCaps(*_bg, middle, middle.x - CapInset, true);
    setTouchHandler({.began =
                         [this](const Touch& touch) {
                             const Vec2 place = toWorld(Vec2{});
                             const bool isInCorner =
                                 touch.location.x < AreaShare * place.x && touch.location.y < AreaShare * place.y;
                             if (!_isEnabled || _touchId || touch.isMouse() || !isInCorner) return false;
                             _touchId = touch.id;
                             start(toLocal(touch.location));
                             return true;
                         },
                     .moved = [this](const Touch& touch) { steer(toLocal(touch.location) - _startPos); },
                     .ended = [this](const Touch&) { release(); },
                     .cancelled = [this](const Touch&) { release(); },
                     .last = true});
    setKeyHandler([this](const KeyEvent& event) { return onKey(event); });
    // A trap, frost or death stops the player. If the stick is still held afterwards, he moves on.
    scheduleUpdate([this](float) {
        const Player* player = GameManager::getControlPlayer();
        if (_moveAngle && player && player->IsAlive() && player->Movement().MoveState() == 0) turn();
    });
}

void MoveStick::setEnabled(bool enabled) {
    if (std::exchange(_isEnabled, enabled) && !enabled) {
        _keys.clear();
        release();
    }
}

bool MoveStick::onKey(const KeyEvent& event) {
    if (event.key != Key::W && event.key != Key::A && event.key != Key::S && event.key != Key::D) return false;
    if (event.repeated) return true;
    if (!event.pressed) {
        std::erase(_keys, event.key);
    } else if (_isEnabled && DesktopKeys::AreHeardBy(*this)) {
        _keys.push_back(event.key);
    }
    if (_touchId) return true;
    const Vec2 direction = directionOf(_keys);
    if (direction == Vec2{}) {
        release();
    } else {
        _startPos = {};
        _bg->setOpacity(Active);
        steer(direction.normalized() * _radius);
    }
    return true;
}

// A touch beyond the stick's upper or right edge pulls the stick along; beyond another edge, the knob stays at that
// edge.
void MoveStick::start(Vec2 point) {
    _startPos = {std::max(point.x - _radius, 0.F), std::max(point.y - _radius, 0.F)};
    const Vec2 knob{std::max(point.x, -_radius), std::max(point.y, -_radius)};
    _bg->setPosition(_startPos);
    _bg->setOpacity(Active);
    steer(knob - _startPos);
}

void MoveStick::steer(Vec2 offset) {
    const Vec2 direction = offset == Vec2{} ? Vec2{1, 0} : offset.normalized();
    _knob->setPosition(_startPos + direction * std::min(offset.length(), _radius));
    const float radian = std::atan2(direction.y, direction.x);
    if (_moveAngle && std::abs(*_moveAngle - radian) <= SmallestTurn) return;
    _moveAngle = radian;
    turn();
}

void MoveStick::turn() {
    const Player* player = GameManager::getControlPlayer();
    if (!player) return;
    player->Movement().setMoveRadian(*_moveAngle);
    player->Movement().setMoveState(1);
}

void MoveStick::release() {
    _touchId.reset();
    _moveAngle.reset();
    _startPos = {};
    _bg->setPosition({});
    _bg->setOpacity(Resting);
    _knob->setPosition({});
    if (const Player* player = GameManager::getControlPlayer()) player->Movement().setMoveState(0);
}

} // namespace classic
