#include "game/ui/fight/AttackJoystick.h"

#include <fmt/format.h>

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/brawler/AttackStates.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"

using controller::Attack;

namespace {
constexpr Size AttackFaceSize{165, 165};
constexpr Vec2 ButtonCentre{AttackFaceSize.width / 2, AttackFaceSize.height / 2};
constexpr float AimThreshold = 35;

void callForHelp() {
    BrawlerData* data = ControllerMove::ControlledData();
    if (!data || data->HasState(AllStateIndex::Help)) return;
    data->PushTempState(AllStateIndex::Help);
    SendCG_ATTACK_STATE({.id = 1, .state = AttackStates::CallForHelp, .gunId = 0});
}
} // namespace

std::shared_ptr<AttackJoystick> AttackJoystick::Create() { return std::make_shared<AttackJoystick>(); }

AttackJoystick::AttackJoystick() {
    setName("attackStick");
    const auto face = Node::create(AttackFaceSize);
    _background = face->addChild(Sprite::create("#joystick_attack1.png"), ButtonCentre);
    _help = face->addChild(Sprite::create("#game_help_1.png"), ButtonCentre);
    _label = face->addChild(UILanguageLabel::create({.size = 38, .outline = {{156, 53, 21}, 2}}),
                            ButtonCentre + Vec2{0, -34}, 1);
    const auto button = addChild(ButtonFactory::faceButton(face));
    button->setSwallowTouches(false);
    _knob = addChild(Sprite::create("#joystick_grenade_btn2.png"));
    DesktopKeys::StepBack(*_background);
    DesktopKeys::StepBack(*_knob, DesktopKeys::BehindIcon);
    DesktopKeys::AddLeftButtonCap(*this, {46, 44}); // the label is below
    setHelpLook(false);

    _joystick = addChild(Joystick::Create());
    _joystick->SetRadius(Radius);
    _joystick->RegisterUpdateToucheCallBack(
        [this](Joystick::State state, const Touch& touch) { _OnTouchChange(state, touch); });
    _joystick->RegisterUpdatePointCallBack([this](Vec2 point, float rad, float, Joystick::State state) {
        if (state != Joystick::State::Ended) _rad = rad;
        _knob->setPosition(point);
    });
}

void AttackJoystick::OnDying() {
    // From here on a release calls for help, so an attack that is held must end now.
    controller::post(Attack{Attack::Release});
    setHelpLook(true);
}

void AttackJoystick::OnNormal() { setHelpLook(false); }

void AttackJoystick::OnInTreatment() {
    if (_dying) _label->setStringByKey("thanks");
}

void AttackJoystick::OnOutTreatment() {
    if (_dying) _label->setStringByKey("help");
}

void AttackJoystick::Enable(bool v) {
    _enable = v;
    if (!v) _OnTouchEnded();
}

void AttackJoystick::Show() {
    setVisible(true);
    Enable(true);
}

void AttackJoystick::Hide() {
    setVisible(false);
    Enable(false);
}

void AttackJoystick::Hold(bool held) {
    if (!_enable) return;
    const Touch mouse{.id = Input::MouseId, .location = Input::pointer().value_or(Vec2{})};
    controller::post(controller::TouchChange{held ? Joystick::State::Began : Joystick::State::Ended, _rad, mouse});
    press(held);
}

void AttackJoystick::press(bool held) {
    if (!held) return _OnTouchEnded();
    if (!_dying) controller::post(Attack{Attack::Press});
}

void AttackJoystick::ShowWeaponIcon() {
    _background->removeAllChildren();
    if (_weaponId) _background->addChild(Sprite::create(fmt::format("#slot_{}.png", *_weaponId)), ButtonCentre);
}

void AttackJoystick::_OnTouchChange(Joystick::State state, const Touch& touch) {
    if (!_enable) return;
    // The stick reports this move only afterwards, but the aim mustn't lag behind the thumb.
    const Vec2 point = _joystick->StickPos();
    if (state == Joystick::State::Moved) _rad = DirectionOf(point);
    controller::post(controller::TouchChange{state, _rad, touch});

    if (state != Joystick::State::Moved) return press(state == Joystick::State::Began);
    if (!_dying && point.length() >= AimThreshold) controller::post(Attack{Attack::Aim, _rad});
}

void AttackJoystick::_OnTouchEnded() {
    if (_dying) return callForHelp();
    controller::post(Attack{Attack::Release});
}

void AttackJoystick::setHelpLook(bool help) {
    _dying = help;
    _background->setVisible(!help);
    _help->setVisible(help);
    _label->setStringByKey(help ? "help" : "");
    _label->setVisible(help);
    _knob->setVisible(!help);
}
