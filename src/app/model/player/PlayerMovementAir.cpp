// A player between the aeroplane and the ground. The server says where and when he lands; until then the figure shrinks
// and the camera comes closer by themselves.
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
    _player.Body().setVisible(true);
    if (!_player.IsAlive()) return;
    _player.Bars().setVisible(true);
    equipRecord();
}

void PlayerMovement::equipRecord() {
    PlayerAttack& attack = _player.Attack();
    for (const int id : {_player.data.gunId, _player.data.knifeId}) {
        // The record doesn't know the level: what he carries already is better informed.
        if (!attack.getWeapon(PlayerAttack::PlainId(id))) _player.Gear().equipItem({.id = id, .number = 1, .level = 1});
    }
    Weapon* gun = attack.Gun();
    attack.setWeapon(gun ? gun->Id() : _player.data.knifeId);
    if (!gun || !_player.IsSelf()) return;
    gun->Reloading();
    _player.Bars().SetClip(100, false);
    _player.Bars().UpdateClipScale(*gun);
}

void PlayerMovement::showInAir() {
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
        // He would be down by now; the landing message is on its way.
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

void PlayerMovement::downToGround(const GC_PLAYER_FALLING_DOWN& landing) {
    _player.data.height = 0;
    if (landing.speed > 0) _player.data.speed = landing.speed;
    _player.setScale(1);
    _player.Bars().hideOrigin();
    if (_player.IsSelf()) {
        playMatchEffect(_player, "effect_landing");
        EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = GameManager::getMapMaxScale()});
    }
    _currTilePos.reset(); // from up there he saw no grass
    Place({landing.x, landing.y});

    // In the air he was drawn over everything.
    if (Node& ground = _player.Map().DynamicLayer(); _player.parent() != &ground) {
        const std::shared_ptr<Node> held = _player.shared_from_this();
        held->detach();
        ground.addChild(held, GameManager::getZorder(landing.y));
    }
    updateMode();
    _landingTime = LandingPause;
    _isMoving = false;
    updateStepSound();
    _player.playSpineAnimation("await", true);
}

void PlayerMovement::addCloud() { _player.addChild(createJumpCloud(), CloudZ); }

} // namespace classic
