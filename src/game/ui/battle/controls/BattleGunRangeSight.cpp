#include "game/ui/battle/controls/BattleGunRangeSight.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Director.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/battle/GunManager.h"
#include "game/esc/Entity.h"
#include "game/esc/LauncherData.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Launchers.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/ui/battle/BattleGameControllerView.h"
#include "game/ui/battle/controls/SlotParts.h"
#include "game/ui/fight/ControllerMove.h"
#include "game/utility/GroundShake.h"
#include "game/utility/RandomSpec.h"
#include "game/utility/SceneRoots.h"

using component::StateSender;

namespace {

// Heights of the view, and their change in an update.
constexpr float MinView = 1000, MaxFactor = 2, MaxView = MaxFactor * MinView;
constexpr float AimSpeed = 20, DropSpeed = 3 * AimSpeed;
// Updates.
constexpr int BeganDelay = 12, ReleaseDelay = 30;
// Degrees.
constexpr float MaxAngle = 90, LeastAngle = 5;

constexpr float LineSpace = 10;
constexpr float AimLineGap = 25; // to the range circle
constexpr float CircleRadius = 161;
constexpr float SpreadLineWidth = 0.3f;
constexpr Vec2 GunCancelPlace{0.761f, 347};
constexpr float GunCancelInset = 85;

constexpr int AimBegins = 1, AimEnds = 0;

void enableMove(bool enable) { controller::post(controller::EnableMove{enable}); }

// The guns of the local player's brawler. Null unless this sight aims the gun in hand and no other aim is under way.
GunManager* gunsToAim() {
    const StateSender* stateC = ControllerMove::Controlled<StateSender>();
    if (!stateC || stateC->HasState(AllStateIndex::DragAim)) return nullptr;
    auto* guns = stateC->Entity()->Get<GunManager>();
    const Entity* gun = guns ? guns->GunEntity() : nullptr;
    return gun && gun->Get<component::ReleaseGun>() && gun->Get<component::ViewLookOut>() ? guns : nullptr;
}

} // namespace

std::shared_ptr<BattleGunRangeSight> BattleGunRangeSight::Create() { return std::make_shared<BattleGunRangeSight>(); }

BattleGunRangeSight::BattleGunRangeSight() {
    buildPictures();
    showPictures(false);
    scheduleUpdate([this](float) { update(); });
}

void BattleGunRangeSight::buildPictures() {
    _root = addChild(Node::create(), Director::center());
    _circle = _root->addChild(Sprite::create("#prop_range.png"));
    _arrow = _root->addChild(Node::create());
    const auto line = [this](std::string_view picture) {
        return _arrow->addChild(Sprite::create(picture), {.anchor = Anchor::Left});
    };
    _aimLine = line("#ui_directionLineA.png");
    _upperLine = line("#ui_directionLineB.png");
    _lowerLine = line("#ui_directionLineB.png");
    _upperLine->setFlippedY(true);
    const Vec2 inset{GunCancelInset, 0};
    _cancel = addChild(SlotParts::cancelMark(), BattleGameControllerView::At(GunCancelPlace) - inset);
}

void BattleGunRangeSight::showPictures(bool shown) {
    _root->setVisible(shown);
    _cancel->setVisible(shown);
}

// A player who wins or leaves while aiming must get the normal view back.
void BattleGunRangeSight::onExit() {
    if (_state != State::None) Reset();
}

void BattleGunRangeSight::Reset() {
    if (StateSender* stateC = ControllerMove::Controlled<StateSender>()) stateC->CleanState(AllStateIndex::DragAim);
    _isHeld = _isPending = false;
    SendCG_SHOOT_GUN_EVA({.State = AimEnds});
    if (std::exchange(_state, State::None) != State::None) {
        G_Utility::SetScale(1);
        if (_aimC) _aimC->isAuto = true;
    }
    showPictures(false);
    enableMove(true);
}

// --- The attack stick.

void BattleGunRangeSight::OnFMessage_TouchChange(const controller::TouchChange& message) {
    switch (message.touchType) {
        case Joystick::State::Began:
            return touchBegan();
        case Joystick::State::Moved:
            return touchMoved(message.radian, message.touch.location);
        case Joystick::State::Ended:
            return touchEnded();
        case Joystick::State::None:
            return;
    }
}

void BattleGunRangeSight::touchBegan() {
    _isPending = true;
    if (_state == State::None) startPending();
}

void BattleGunRangeSight::touchMoved(float rad, Vec2 location) {
    if (!_isHeld || _state < State::AimReady) return;
    turnTo(rad);
    _onCancel = location.distanceTo(_cancel->position()) <= SlotParts::CancelReach;
    for (Sprite* sprite : {_circle.get(), _aimLine.get(), _upperLine.get(), _lowerLine.get()}) {
        sprite->setColor(_onCancel ? Colors::Red : Colors::White);
    }
}

void BattleGunRangeSight::touchEnded() {
    if (std::exchange(_isPending, false) || !std::exchange(_isHeld, false)) return;
    if (!_viewC->IsEnable()) return Reset();
    SendCG_SHOOT_GUN_EVA({.State = AimEnds});
    _guns->Entity()->Get<StateSender>()->CleanState(AllStateIndex::DragAim);
    if (_state == State::Began) {
        _state = State::None;
        _guns->Entity()->Get<component::AutoAim>()->isAuto = true;
        return;
    }
    spreadShot();
    _state = State::Attack;
    if (_onCancel) enableMove(true);
    showPictures(false);
}

// The aim follows the mouse pointer, even while only the map moves under it.
void BattleGunRangeSight::followPointer() {
    if (!_aimC || !_aimC->handTarget) return;
    const Vec2 gun = _aimC->Entity()->Get<component::Point>()->Get() + _offset;
    touchMoved((*_aimC->handTarget - gun).angle(), Input::pointer().value_or(Vec2{}));
}

// --- The steps of an aim.

void BattleGunRangeSight::update() {
    if (_state == State::None) return startPending();
    // The gun was exchanged, perhaps for another one of this kind.
    if (!_viewC->IsEnable()) {
        const bool isHeld = _isHeld || _isPending;
        Reset();
        _isPending = isHeld;
        return;
    }
    followPointer();
    switch (_state) {
        case State::Began:
            return waitForGun();
        case State::AimReady:
            return raiseView();
        case State::Aiming:
            return widen();
        case State::Attack:
            return shoot();
        case State::Release:
        case State::DropDown:
            return dropView();
        case State::None:
        case State::AimMax:
            return;
    }
}

void BattleGunRangeSight::startPending() {
    GunManager* guns = _isPending ? gunsToAim() : nullptr;
    if (!guns) return;
    _isPending = false;
    start(*guns);
}

void BattleGunRangeSight::start(GunManager& guns) {
    _guns = &guns;
    _viewC = guns.GunEntity()->Get<component::ViewLookOut>();
    _aimC = nullptr;
    _isHeld = true;
    _onCancel = false;
    guns.Entity()->Get<StateSender>()->Push(AllStateIndex::DragAim);
    SendCG_SHOOT_GUN_EVA({.State = AimBegins});
    _state = State::Began;
    waitForGun();
}

void BattleGunRangeSight::waitForGun() {
    const auto& stateC = *_guns->Entity()->Get<StateSender>();
    if (stateC.HasState(AllStateIndex::Attack) || stateC.HasState(AllStateIndex::Reloading)) return;
    const auto* clipC = _viewC->Entity()->Get<component::Clip>();
    if (clipC && !clipC->IsEnable()) return EventManager::dispatchEvent(NoBulletAni{});
    getReady();
}

void BattleGunRangeSight::getReady() {
    const auto& launcherC = *_viewC->Entity()->Get<component::Launcher>();
    _state = State::AimReady;
    _delay = BeganDelay;
    _spread = MaxAngle;
    _range = G_Utility::ParseRandom(launcherC.range.value_or(launcherC.data->range));
    _shownRange = CircleRadius;
    _viewC->tempHeight = MinView;
    _offset = launcherC.offset;
    _muzzle = launcherC.muzzle;
    _root->setPosition(Director::center() + _offset);
    _aimC = _guns->Entity()->Get<component::AutoAim>();
    _aimC->isAuto = false;
    turnTo(launcherC.rad);
}

void BattleGunRangeSight::raiseView() {
    if (--_delay > 0) return;
    _state = State::Aiming;
    _viewC->speed = _viewC->tempSpeed = AimSpeed;
    showPictures(true);
    enableMove(false);
    widen();
}

void BattleGunRangeSight::widen() {
    const float height = _viewC->tempHeight + _viewC->tempSpeed;
    if (height > MaxView) _state = State::AimMax;
    _shownRange += _range * AimSpeed / (MaxView - MinView);
    setView(std::min(height, MaxView));
    const float spread = MaxAngle * (1 - (_viewC->tempHeight - MinView) / MinView);
    _spread = spread < LeastAngle ? 0 : spread;
    showSpread(MinView / _viewC->tempHeight, std::min(_shownRange, _range));
}

// The shot goes in a random direction within the spread, not at a target.
void BattleGunRangeSight::spreadShot() {
    if (_spread > 0) {
        constexpr float Precision = 1000;
        const int most = static_cast<int>(std::ceil(toRadians(_spread / 2) * Precision));
        turnTo(_rad + static_cast<float>(Random::between(-most, most)) / Precision);
    }
    _aimC->sendTarget.reset();
}

void BattleGunRangeSight::shoot() {
    _state = State::Release;
    _delay = _onCancel ? 0 : ReleaseDelay;
    auto& moveC = *_guns->Entity()->Get<component::Move>();
    if (moveC.speed == 0) moveC.rad = _rad;
    if (_onCancel) return;
    // The gun itself would turn only at its next update.
    _viewC->Entity()->Get<component::Launcher>()->rad = _rad;
    _guns->Attack();
    shakeGround({5, 6}, 0.04f);
}

void BattleGunRangeSight::dropView() {
    if (_state == State::Release) {
        if (--_delay > 0) return;
        _viewC->speed = _viewC->tempSpeed = DropSpeed;
        _state = State::DropDown;
    }
    const float height = _viewC->tempHeight - _viewC->tempSpeed;
    setView(std::max(height, MinView));
    if (height < MinView) finish();
}

void BattleGunRangeSight::finish() {
    _state = State::None;
    _aimC->isAuto = true;
    if (!_onCancel) {
        _guns->StopAttack();
        _guns->Pressure();
    }
    enableMove(true);
    startPending();
}

// --- What it shows.

void BattleGunRangeSight::setView(float height) {
    _viewC->tempHeight = height;
    G_Utility::SetScale(MinView / height);
}

void BattleGunRangeSight::showSpread(float zoom, float range) {
    _root->setPosition(Director::center() + _offset * zoom);
    _circle->setScale(range / CircleRadius * zoom);
    const auto stretch = [=, this](Sprite& line, float length, float side, float breadth) {
        line.setPosition(Vec2{_muzzle, side * LineSpace / 2} * zoom);
        line.setScale(length / line.width() * zoom, breadth * zoom);
        line.setRotation(-side * _spread / 2);
    };
    stretch(*_aimLine, range - AimLineGap, 0, 1);
    stretch(*_upperLine, range, 1, SpreadLineWidth);
    stretch(*_lowerLine, range, -1, SpreadLineWidth);
}

void BattleGunRangeSight::turnTo(float rad) {
    _rad = rad < 0 ? rad + 2 * Pi : rad;
    _aimC->rad = _rad;
    _arrow->setRotation(-toDegrees(_rad));
}
