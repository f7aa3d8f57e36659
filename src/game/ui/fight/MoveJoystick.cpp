#include "game/ui/fight/MoveJoystick.h"

#include "engine/Director.h"
#include "engine/Platform.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/main/ViewManager.h"

namespace {
// Where a touch may begin, as shares of the screen.
constexpr float ZoneWidth = 0.35f, ZoneHeight = 0.6f;
constexpr float CapInset = 24; // from the ring's edge

bool isInZone(Vec2 point) {
    const Size screen = Director::size();
    return point.x >= 0 && point.y >= 0 && point.x <= screen.width * ZoneWidth && point.y <= screen.height * ZoneHeight;
}

// Of two opposite keys D and S win.
Vec2 heldKeys() {
    const float x = Input::isDown(Key::D) ? 1 : Input::isDown(Key::A) ? -1 : 0;
    const float y = Input::isDown(Key::S) ? -1 : Input::isDown(Key::W) ? 1 : 0;
    return {x, y};
}

void cancelAutoPath() {
    const auto* controlC = EntityManager::GetComponent<component::ControlTarget>();
    if (controlC) EntityManager::RemoveComponent<component::AutoPath>(*controlC->Entity());
}
} // namespace

std::shared_ptr<MoveJoystick> MoveJoystick::Create(bool isMain) { return std::make_shared<MoveJoystick>(isMain); }

MoveJoystick::MoveJoystick(bool isMain) : _isMain(isMain) {
    setName("moveStick");
    _visual = addChild(Node::create());
    const auto ring = _visual->addChild(Sprite::create(isMain ? "#joystick_bg_left2.png" : "#joystick_bg_left.png"));
    _knob = _visual->addChild(Sprite::create(isMain ? "#joystick_grenade_btn3.png" : "#joystick_grenade_btn1.png"));

    _joystick = addChild(Joystick::Create());
    _joystick->SetRadius(Radius);
    _joystick->setTouchHandler({}); // it follows only the touches that it is handed
    _joystick->RegisterUpdatePointCallBack([this](Vec2 point, float rad, float, Joystick::State state) {
        if (state == Joystick::State::Ended) centreAt({});
        if (acceptsInput()) _OnUpdatePoint(point, rad);
    });
    const auto began = [this](const Touch& touch) {
        _OnTouchBegan(touch);
        return false;
    };
    setTouchHandler({.began = began, .swallow = false, .last = true});

    // Reads the controls every frame: a brawler walks on after a door or a dialog, and always at its present speed.
    scheduleUpdate([this](float) { readHeld(); });

    if (!Platform::isDesktop()) return;
    if (!isMain) {
        for (const auto& part : {ring, _knob}) DesktopKeys::StepBack(*part);
    }
    DesktopKeys::AddMoveCaps(*_visual, {}, ring->width() / 2 - CapInset, !isMain);
    keep(Input::onKey([this](const KeyEvent&) { readHeld(); }));
}

void MoveJoystick::Enable(bool v) {
    _enable = v;
    // A finger that stays down keeps its center; only the picture goes home meanwhile.
    _visual->setPosition(v ? _joystick->position() : Vec2{});
    if (v) return;
    _steering = false;
    _knob->setPosition({});
    controller::post(controller::MoveStickUpdate{});
}

void MoveJoystick::Show() {
    setVisible(true);
    Enable(true);
}

void MoveJoystick::Hide() {
    setVisible(false);
    Enable(false);
}

void MoveJoystick::Rest() {
    _joystick->Rest();
    _steering = false;
    _knob->setPosition({});
    centreAt({});
}

// No release will come, and the brawler would walk on.
void MoveJoystick::onExit() {
    if (_steering) controller::post(controller::MoveStickUpdate{});
    Rest();
}

bool MoveJoystick::acceptsInput() const { return _enable && (!_isMain || G_ViewManager::IsControllerEnabled()); }

// A second finger leaves a held stick alone: moving the center would swing the first one's direction round.
void MoveJoystick::_OnTouchBegan(const Touch& touch) {
    if (!acceptsInput() || _joystick->TouchId() || !isInZone(touch.location)) return;
    if (touch.isMouse() && !_isMain) return;
    centreAt(toLocal(touch.location));
    _joystick->_OnTouchesBegan(touch);
}

void MoveJoystick::_OnUpdatePoint(Vec2 point, float rad) {
    cancelAutoPath();
    _steering = point != Vec2{};
    _knob->setPosition(point);
    if (_sending || point == Vec2{}) controller::post(controller::MoveStickUpdate{point, rad});
}

// Keys win over a finger.
void MoveJoystick::readHeld() {
    const Vec2 keys = heldKeys();
    const bool byKeys = keys != Vec2{} && DesktopKeys::AreHeardBy(*this);
    const Vec2 point = byKeys ? keys.normalized() * Radius : _joystick->StickPos();
    if (point != Vec2{} && acceptsInput()) {
        _OnUpdatePoint(point, DirectionOf(point));
    } else if (_steering) {
        _OnUpdatePoint({}, 0);
    }
}

void MoveJoystick::centreAt(Vec2 centre) {
    _joystick->setPosition(centre);
    _visual->setPosition(centre);
}
