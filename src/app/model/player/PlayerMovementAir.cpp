// A player between the airplane and the ground. The server decides when and where the player lands. Until then the
// client itself shrinks the figure and moves the camera closer.
#include "app/events/ClassicMapEvents.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerSounds.h"
#include "app/model/player/Weapon.h"
#include "app/ui/Skydiving.h"
#include "app/utility/Sound.h"
#include "engine/skeleton/Skeleton.h"

namespace classic {
namespace {
constexpr float FallingSpeed = 200; // where the record has none
constexpr float LandingPause = 0.5F;
constexpr float ScaleMargin = 0.02F;
constexpr int Battlefield = 2; // a scene state
constexpr int CloudZ = -5;
} // namespace

void PlayerMovement::updateMode() {
    _height = _player.data.height;
    if (_player.IsDown()) {
        showOnGround();
    } else {
        showInAir();
    }
    _player.Bars().updateHpAndNameColor();
    markWatchTarget();
}

void PlayerMovement::showOnGround() {
    stopEffect(std::exchange(_windSound, {}));
    if (_parachute) std::exchange(_parachute, nullptr)->removeFromParent();
    if (!_player.IsAlive()) return _player.Body().setVisible(true);
    equipRecord();
    // A player who already stands keeps the disguise, the weapon in hand, and its clip.
    if (std::exchange(_isOnFeet, true)) return;
    _player.Body().setVisible(true);
    _player.Bars().setVisible(true);
    if (GameManager::getSceneState() == Battlefield && !_player.IsMonster()) _player.Bars().hideOrigin();
    takeUpGun();
}

void PlayerMovement::equipRecord() {
    for (const int id : {_player.data.gunId, _player.data.knifeId}) {
        // The record doesn't have the weapon's level, so a weapon that the player already carries is kept.
        if (_player.Attack().getWeapon(PlayerAttack::PlainId(id))) continue;
        _player.Gear().equipItem({.id = id, .number = 1, .level = 1});
    }
}

void PlayerMovement::takeUpGun() {
    PlayerAttack& attack = _player.Attack();
    Weapon* gun = attack.Gun();
    attack.setWeapon(gun ? gun->Id() : _player.data.knifeId);
    if (!gun || !_player.IsSelf()) return;
    gun->Reloading();
    _player.Bars().SetClip(100, false);
    _player.Bars().UpdateClipScale(*gun);
}

void PlayerMovement::showInAir() {
    _isOnFeet = false;
    const bool isPartner = GameManager::isPartner(_player.UserId());
    _player.Body().setVisible(false);
    _player.Attack().hideWeapon();
    _player.Bars().setVisible(false);
    const bool isHidden = GameManager::IsDungeon() && !isPartner && !_player.IsSelf();
    if (_parachute || isHidden) return;
    _parachute = _player.addChild(createSkydiving(_player.data.parachuteId));
    _parachute->player->setSkin(_player.IsSelf() ? "green" : isPartner ? "blue" : "red");
    if (!_player.IsSelf()) return;
    playMatchEffect(_player, "effect_skydiving");
    _windSound = playMatchEffect(_player, "effect_wind", true);
}

void PlayerMovement::updateScale(float dt) {
    const float normal = GameManager::getMapMaxScale();
    if (_height <= 0) {
        // By now the player should have landed; the landing message is on its way.
        if (!_player.IsSelf() || std::exchange(_isScaledToNormal, true)) return;
        _player.setScale(normal);
        EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = normal});
        return;
    }
    _height -= dt * (_player.data.fallingSpeed > 0 ? _player.data.fallingSpeed : FallingSpeed);
    const float smallest = GameManager::getMapMinScale();
    const float scale = normal + std::max(0.F, _height) / GameManager::PlayerHeight * (normal / smallest - normal);
    _player.setScale(scale);
    if (!_player.Sight().isBeObserving()) return;
    EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = std::max(smallest, normal / scale - ScaleMargin)});
}

void PlayerMovement::downToGround() {
    if (_player.IsSelf()) playMatchEffect(_player, "effect_landing");
    _landingTime = LandingPause;
    _isMoving = false;
    updateStepSound();
    _player.playSpineAnimation("await", true);
}

void PlayerMovement::addCloud() { _player.addChild(createJumpCloud(), CloudZ); }

} // namespace classic
