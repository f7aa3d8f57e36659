#include "app/model/player/PlayerAttack.h"

#include "app/game/Entity.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/Weapon.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/skeleton/Skeleton.h"

namespace classic {
namespace {

constexpr float DrawnRange = 900; // attacks farther from the followed player are neither shown nor counted
constexpr float ReadyToShoot = 10;
constexpr float BodyWidthFactor = 1.4F;
constexpr int HitZ = 1000;
constexpr float HitHeight = 40;

// These props fly to a point. All others take effect where the player stands.
constexpr std::array AimedProps{5019, 5020, 5021, 5022, 5029, 5030};

// This hero sends bullets back while the buff is active.
constexpr int MirrorRole = 100004;
constexpr int MirrorBuff = 7465;

} // namespace

PlayerAttack::PlayerAttack(Player& player)
    : _player(player), _mount(player.Body().addChild(Node::create(), Player::WeaponPos)) {
    _mount->setCascadeOpacity(true);
}
PlayerAttack::~PlayerAttack() = default;

// --- The carried weapons.

void PlayerAttack::setWeapon(int id) {
    id = PlainId(id);
    for (const auto& [carried, weapon] : _weapons) {
        if (carried == id) _showingWeaponId = id;
        // The telescope takes both hands.
        weapon->setVisible(carried == id && !_player.IsEyeing() && _player.IsAlive());
    }
}

void PlayerAttack::hideWeapon() {
    for (const auto& [id, weapon] : _weapons) weapon->setVisible(false);
}

Weapon* PlayerAttack::getWeapon(int id) const { return findIn(_weapons, id); }

Weapon* PlayerAttack::Gun() const {
    const auto found = std::ranges::find_if(_weapons, [](const auto& entry) { return entry.first != Knife; });
    return found == _weapons.end() ? nullptr : found->second.get();
}

void PlayerAttack::AddWeapon(std::shared_ptr<Weapon> weapon) {
    RemoveWeapon(weapon->Id());
    weapon->setVisible(false);
    _weapons[weapon->Id()] = _mount->addChild(weapon);
    weapon->setMoveRadian(_player.Movement().MoveRadian());
}

void PlayerAttack::RemoveWeapon(int id) {
    if (const auto weapon = _weapons.extract(id)) weapon.mapped()->removeFromParent();
}

// --- One attack.

void PlayerAttack::prepareAttack(int weaponId) {
    Weapon* weapon = getWeapon(weaponId);
    if (!weapon) return;
    _prepareAttack = true;
    setWeapon(weaponId);
    weapon->prepareAttack();
    _shootCD = ReadyToShoot; // the first automatic shot leaves at once
}

void PlayerAttack::attack(float radian, int weaponId) {
    if (Weapon* weapon = beginAttack(radian, weaponId, ShootType::touchUp)) weapon->attack(radian);
}

void PlayerAttack::throwAttack(Vec2 endPoint, float radian, int weaponId) {
    if (Weapon* weapon = beginAttack(radian, weaponId, ShootType::throw_)) weapon->throwAttack(endPoint, radian);
}

// Null when nobody here sees the attack.
Weapon* PlayerAttack::beginAttack(float radian, int weaponId, ShootType endsAiming) {
    Weapon* weapon = getWeapon(weaponId);
    if (!weapon) return nullptr;
    if (weapon->GetShootType() == endsAiming) _prepareAttack = false;
    setAttackState(1);
    cancelDance();
    const Player* viewer = GameManager::getDisplayPlayer();
    const Vec2 place = _player.Movement().CurrPos();
    if (!viewer || place.distanceTo(viewer->Movement().CurrPos()) >= DrawnRange) return nullptr;
    setAttackRadian(radian, weaponId);
    PlayerSight& sight = _player.Sight();
    if (sight.grass && !_player.IsSelf() && !GameManager::isPartner(_player.UserId())) sight.OtherInjuredShow();
    return weapon;
}

void PlayerAttack::cancelAttack(int weaponId) {
    _prepareAttack = false;
    _shootCD = 0;
    if (Weapon* weapon = getWeapon(weaponId)) weapon->cancel();
}

void PlayerAttack::cancelDance() {
    if (_player.Movement().MoveState() == 0) _player.playSpineAnimation("await", true);
}

void PlayerAttack::setAttackState(int state) {
    _attackState = state;
    for (const auto& [id, weapon] : _weapons) weapon->setAttackState(state);
}

// --- Aiming.

void PlayerAttack::turnFigure(float radian) {
    const float side = std::cos(radian) < 0 ? -1.F : 1.F;
    _player.Body().setScaleX(side * _player.BossScale());
    _mount->setScaleX(side); // undoes the figure's mirroring: the weapon turns by itself
    _player.Effects().setFacing(side);
}

void PlayerAttack::updateRotation() {
    const Weapon* weapon = getWeapon(_showingWeaponId);
    const bool isFiring =
        weapon && (weapon->IsAttacking() || (_attackState == 1 && weapon->GetShootType() == ShootType::touchDown));
    if (!_prepareAttack && !isFiring) turnFigure(_player.Movement().MoveRadian());
}

void PlayerAttack::setAttackRadian(float radian, int id) {
    if (_attackState == 1) setWeaponRadian(radian, id);
}

void PlayerAttack::setWeaponRadian(float radian, int id) {
    if (!getWeapon(id)) return;
    AttackReady(id, radian);
    if (_player.Movement().MoveState() == 0) _player.Movement().faceTo(radian);
}

void PlayerAttack::setDirRadian(float radian, int id) {
    setWeapon(id);
    if (Weapon* weapon = getWeapon(id)) weapon->setDirRadian(radian);
}

void PlayerAttack::AttackReady(int id, float radian) {
    Weapon* weapon = getWeapon(id);
    if (!weapon) return;
    turnFigure(radian);
    setWeapon(id);
    weapon->setAttackRadian(radian);
}

float PlayerAttack::getWeaponRadian(int id) const {
    const Weapon* weapon = getWeapon(id);
    return weapon ? weapon->Radian() : 0;
}
float PlayerAttack::GetWeaponRadian(int id) const {
    const Weapon* weapon = getWeapon(id);
    return weapon ? weapon->MoveRadian() : 0;
}

// --- Automatic fire, props and hits.

void PlayerAttack::updateAttack(float dt) {
    Weapon* weapon = getWeapon(_showingWeaponId);
    if (!weapon || weapon->GetShootType() != ShootType::touchDown || !_player.IsSelf()) return;
    if (_attackState != 1 || _player.Effects().IsFrozen() || !_prepareAttack) return;
    if (weapon->CurPower() <= 0 || weapon->IsReloading()) return _player.Bars().NoPowerShake();
    const WeaponLevelRow& row = *weapon->Data().weapon;
    _shootCD += dt;
    if (_shootCD < row.shootCD) return;
    _shootCD = 0;

    const float radian = autoFireRadian(*weapon, row.autoAimRange);
    weapon->setAttackRadian(radian);
    attack(radian, weapon->Id());
    SendCG_PLAYER_SHOOT({.radian = radian, .id = weapon->Id()});
}

float PlayerAttack::autoFireRadian(const Weapon& weapon, float range) const {
    if (_autoAimState == 0) return weapon.AttackRadian();
    const auto target = GameManager::getAutoAimPoint(range);
    if (!target) return weapon.MoveRadian();
    return (*target - _player.Movement().CurrPos() - Player::WeaponPos).angle();
}

bool PlayerAttack::isCanAttack(int weaponId) const {
    const Weapon* weapon = getWeapon(weaponId);
    return weapon && (!weapon->IsGun() || weapon->CurPower() > 0) && !weapon->IsAttacking() &&
           !_player.Effects().IsFrozen();
}

bool PlayerAttack::isAutoAim() const { return _player.IsAlive() && !_player.Effects().IsNoAutoAim(); }

bool PlayerAttack::isOtherAutoAim() const {
    const PlayerEffects& effects = _player.Effects();
    return !_player.IsSelf() && _player.IsAlive() && !GameManager::isPartner(_player.UserId()) &&
           !effects.IsDisappear() && !effects.IsCosplay() && _player.isVisible() && _player.Sight().InGrassVisible();
}

Rect PlayerAttack::getCollisionRect() const {
    const Vec2 feet = _player.Movement().CurrPos();
    const float width = _player.data.collisionWidth * BodyWidthFactor;
    return {feet.x - width / 2, feet.y, width, _player.data.collisionHeight};
}

void PlayerAttack::sendGrenade(bool isSend, const ItemData& prop) {
    PlayerGear& gear = _player.Gear();
    if (isSend) {
        const bool isAimed = std::ranges::find(AimedProps, prop.id) != AimedProps.end();
        const auto& aim = gear.GrenadeAimPos();
        if (isAimed && !aim) {
            logError("[Player] 数据异常取消发送");
        } else {
            const Vec2 target = isAimed ? _player.Movement().CurrPos() + *aim : Vec2{};
            SendCG_THROW_GRENADE({.bombType = prop.itemType, .bombX = target.x, .bombY = target.y});
        }
    }
    gear.ClearGrenadeAim();
    gear.setAttackCircle(false);
}

void PlayerAttack::BulletHit(Entity& bullet) {
    if (!_player.IsAlive() || _player.RoleId() != MirrorRole || !_player.Effects().hasBuff(MirrorBuff)) return;
    ActiveComponents::Rebound rebound;
    rebound.brawlerId = _player.UserId();
    bullet.AddComponent(rebound);
    bullet.AddComponent<ActiveComponents::SelfHarm>();
}

void PlayerAttack::beHited(int weaponId, float rotation) {
    const std::string path = fmt::format("spine/weapon/{}_hit", weaponId);
    auto* hit = static_cast<Skeleton*>(_player.childByName(path));
    if (!hit) {
        const Placement placement{.at = Vec2{0, HitHeight}, .z = HitZ, .name = path};
        hit = _player.addChild(Skeleton::create(path), placement).get();
    }
    hit->setRotation(rotation);
    hit->play("attack_", false);
}

} // namespace classic
