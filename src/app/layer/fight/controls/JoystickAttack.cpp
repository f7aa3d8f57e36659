#include "app/layer/fight/controls/JoystickAttack.h"

#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/controls/AimZoom.h"
#include "app/layer/fight/controls/CancelZone.h"
#include "app/layer/fight/controls/PointerAim.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerTips.h"
#include "app/model/player/Weapon.h"
#include "app/ui/JoystickCDTimer.h"
#include "engine/Sprite.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/UIButton.h"

namespace classic {
namespace {

constexpr float StickDeadZone = 10; // half the side of a square
constexpr float ShortestThrow = 30; // distance of the stick from its middle
constexpr float SightScale = 0.87F; // a weapon with a smaller `viewScale` shows more of the map, to aim from afar

float angleOf(Vec2 direction) { return std::atan2(direction.y, direction.x); }
Vec2 weaponPoint(const Player& player) { return player.Movement().CurrPos() + Player::WeaponPos; }

} // namespace

JoystickAttack::JoystickAttack() {
    setName("attackStick");
    SetBackgroundSprite("#joystick_bg_left.png");
    SetStickSprite("#joystick_grenade_btn1.png");
    button().initSprite("#joystick_attack1.png");
    _weapon = button().addChild(Sprite::create("#slot_10002.png"), button().size().center());
    DesktopKeys::StepBack(*button().getNormalNode());
    DesktopKeys::StepBack(*_weapon, DesktopKeys::BehindIcon);
    _cdTimer = addChild(JoystickCDTimer::CreateBySprite(
        {.bg = "#slot_shadow_big.png", .time = "#slot_shadow_big.png", .label = Label::Params{.size = 34}, .cd = 1}));
    _cdTimer->RegisterFinishCallBack([this] { button().setEnabled(true); });
    button().registerBeganEventHandler([this](const Touch& touch) { _OnTouchBeganWeapon(touch); });
    button().registerCancelledEventHandler([this](const Touch&) { Cancel(); });
    joystick().RegisterUpdateToucheCallBack(
        [this](Joystick::State state, const Touch& touch) { _OnTouchStateChange(state, touch); });
    // Every frame, because the map moves under a pointer that stands still.
    scheduleUpdate([this](float) {
        if (_isPulled && firesAtOnce() && hasRounds()) pull();
        followPointer();
    });
}

void JoystickAttack::SetWeapon(const ItemData& weapon) {
    _data = weapon;
    _weapon->setPicture(fmt::format("#slot_{}.png", weapon.gunId));
    if (weapon.weapon) _cdTimer->SetCD(weapon.weapon->shootCD);
}

void JoystickAttack::CleanWeapon() {
    Cancel();
    _data.reset();
}

void JoystickAttack::HitCancel() {
    if (_cancel) _cancel->Hide();
}

void JoystickAttack::Cancel() {
    HitCancel();
    hideJoystick();
    _isPointing = _isPulled = false;
    if (!std::exchange(_isHeld, false)) return;
    stopAction(_zoom);
    EventManager::dispatchEvent(REMOVE_THROW_AREA{});
    if (Player* player = GameManager::getControlPlayer()) endPress(*player);
}

// Ends the weapon's attack, and tells the server.
void JoystickAttack::endPress(Player& player) {
    player.Attack().cancelAttack(_data->id);
    player.Attack().setAttackState(0);
    if (player.IsAlive()) SendCG_ATTACK_STATE({.id = _data->id, .state = 0});
}

Player* JoystickAttack::ready() const {
    Player* player = GameManager::getControlPlayer();
    return _data && _data->weapon && player && player->IsAlive() && !player->Effects().IsFrozen() ? player : nullptr;
}

void JoystickAttack::_OnTouchBeganWeapon(const Touch& touch) {
    const Vec2 local = button().toLocal(touch.location) - button().size().center();
    if (!IsEnable() || local.length() > button().width() / 2 || _cdTimer->Runing() || !ready()) return;
    showJoystick();
}

void JoystickAttack::_OnTouchStateChange(Joystick::State state, const Touch& touch) {
    if (!isShowController()) return;
    switch (state) {
        case Joystick::State::Began:
            _isHeld = _OnTouchsBegan();
            _isCancel = false;
            if (_isHeld && _cancel) _cancel->Show();
            return;
        case Joystick::State::Moved:
            if (!_isHeld) return;
            _OnTouchsMoved();
            _isCancel = _cancel && _cancel->Handle(touch.location);
            return;
        case Joystick::State::Ended:
            if (std::exchange(_isHeld, false)) _OnTouchsEnded();
            hideJoystick();
            return HitCancel();
        case Joystick::State::None:
            return;
    }
}

void JoystickAttack::Hold(bool held) {
    _isPulled = held;
    if (held) return pull();
    if (_isHeld) release();
}

void JoystickAttack::pull() {
    if (_isHeld || !IsEnable() || _cdTimer->Runing() || !ready()) return;
    _isCancel = false;
    _isHeld = _isPointing = _OnTouchsBegan();
    followPointer();
    if (_isHeld && firesAtOnce()) release();
}

void JoystickAttack::release() {
    followPointer();
    _isHeld = _isPointing = false;
    _OnTouchsEnded();
}

// Whether the gun fires as soon as the mouse is pressed, because the pointer has aimed before. Throws and guns with a
// sight wait for the release, to show first how far they reach.
bool JoystickAttack::firesAtOnce() const {
    return _data && _data->weapon && _data->shootType == ShootType::touchUp && _data->weapon->viewScale > SightScale;
}

bool JoystickAttack::hasRounds() const {
    const Player* player = ready();
    const Weapon* weapon = player ? player->Attack().getWeapon(_data->id) : nullptr;
    return weapon && weapon->CurPower() > 0 && !weapon->IsReloading();
}

void JoystickAttack::followPointer() {
    Player* player = _isHeld && _isPointing ? ready() : nullptr;
    const std::optional<Vec2> aim = player ? PointerAim(*player) : std::nullopt;
    if (!aim) return;
    player->Attack().setWeaponRadian(angleOf(*aim - Player::WeaponPos), _data->id);
    player->Attack().setAutoAimState(0);
    if (_data->shootType != ShootType::throw_) return;
    throwAim(*aim / std::max(aim->length(), _data->weapon->range / 2));
}

bool JoystickAttack::_OnTouchsBegan() {
    Player* player = ready();
    if (!player) return false;
    player->Attack().prepareAttack(_data->id);
    _isMoved = false;
    _beganPos = StickPos();
    player->Attack().setAttackState(1);
    aimAtTarget(*player);
    _sceneState = GameManager::getSceneState();
    const bool isShot = _isPulled && firesAtOnce();
    if (_data->weapon->viewScale != 1 && !isShot) _zoom = zoomForAim(*this, _data->weapon->viewScale, _sceneState);
    SendCG_ATTACK_STATE({.id = _data->id, .state = static_cast<int16_t>(_data->id)});
    return true;
}

void JoystickAttack::aimAtTarget(Player& player) {
    PlayerAttack& attack = player.Attack();
    const WeaponLevelRow& row = *_data->weapon;
    const bool isThrow = _data->shootType == ShootType::throw_;
    if (_data->shootType == ShootType::touchDown) return attack.setAutoAimState(1);
    const float range = row.autoAimRange / (isThrow ? 2.F : 1.F);
    const auto target = GameManager::getAutoAimPoint(range);
    const Vec2 offset = target ? *target - weaponPoint(player) : Vec2{};
    const float angle = target ? angleOf(offset) : attack.GetWeaponRadian(_data->id);
    attack.AttackReady(_data->id, angle);
    if (!isThrow) return;
    EventManager::dispatchEvent(SHOW_THROW_AREA{.diameter = row.range, .explosion = row.explosion});
    throwAim(target ? offset / range : Vec2{std::cos(angle), std::sin(angle)});
}

void JoystickAttack::throwAim(Vec2 aim) {
    _normalize = aim;
    EventManager::dispatchEvent(MOVE_THROW_AREA{.normalize = aim});
}

void JoystickAttack::_OnTouchsMoved() {
    Player* player = ready();
    if (!player) return;
    const Vec2 stick = StickPos();
    const Vec2 way = stick - _beganPos;
    if (!_isMoved && std::abs(way.x) <= StickDeadZone && std::abs(way.y) <= StickDeadZone) return;
    _isMoved = true;
    player->Attack().setWeaponRadian(angleOf(stick), _data->id);
    player->Attack().setAutoAimState(0);
    if (_data->shootType == ShootType::throw_) {
        throwAim(stick.normalized() * std::max(stick.length(), ShortestThrow) / Radius());
    }
}

void JoystickAttack::_OnTouchsEnded() {
    stopAction(_zoom);
    EventManager::dispatchEvent(REMOVE_THROW_AREA{});
    Player* player = ready();
    if (!player) {
        _zoom = zoomForAim(*this, GameManager::getMapMaxScale(), _sceneState);
        if (Player* self = GameManager::getControlPlayer(); self && _data) endPress(*self);
        return;
    }
    _zoom = zoomForAim(*this, GameManager::getMapMaxScale(), _sceneState, _data->weapon->zoomCD);
    const Weapon* weapon = player->Attack().getWeapon(_data->id);
    if (!weapon || weapon->CurPower() <= 0 || weapon->IsReloading()) {
        endPress(*player); // the other players have been told that the attack began
        EventManager::dispatchEvent(NO_POWER_SHAKE{});
        return player->Tips().ShowReloadingTips();
    }
    if (_data->shootType == ShootType::touchDown || (_isCancel && _isMoved)) {
        player->Attack().cancelAttack(_data->id);
    } else {
        shoot(*player);
    }
    player->Attack().setAttackState(0);
    SendCG_ATTACK_STATE({.id = _data->id, .state = 0});
    button().setEnabled(false);
    _cdTimer->Run();
}

void JoystickAttack::shoot(Player& player) {
    const float radian = player.Attack().getWeaponRadian(_data->id);
    Vec2 end;
    if (_data->shootType == ShootType::throw_) {
        end = player.Movement().CurrPos() + _normalize * (_data->weapon->range / 2);
        player.Attack().throwAttack(end, radian, _data->id);
    } else {
        player.Attack().attack(radian, _data->id);
    }
    SendCG_PLAYER_SHOOT({.radian = radian, .id = _data->id, .x = end.x, .y = end.y});
}

} // namespace classic
