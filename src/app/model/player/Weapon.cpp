#include "app/model/player/Weapon.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/game/prefab/bullet/BulletFactory.h"
#include "app/game/prefab/bullet/MatchBullet.h"
#include "app/game/prefab/bullet/types/BulletLogic.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSounds.h"
#include "app/utility/TextTools.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "engine/skeleton/Skeleton.h"

namespace classic {
namespace {

constexpr int FlameThrower = 10007; // its shots follow each other too fast for a recoil
constexpr int BulletZ = 3000;
constexpr float SwingTime = 0.4F, ChopDelay = 0.15F;
constexpr float ChopReach = 20; // beyond the range
constexpr Vec2 ChopAim{0, 40};
constexpr int QuickReloader = 100011;

bool isInFront(Vec2 direction, float radian) {
    return std::abs(std::remainder(direction.angle() - radian, 2 * Pi)) <= Pi / 2 + 1e-4F;
}

std::vector<float> fanOf(const WeaponLevelRow& shot) {
    if (shot.maxAngle <= 0 || shot.perShootNum < 2) return {0};
    const float step = shot.maxAngle / static_cast<float>(shot.perShootNum - 1);
    std::vector<float> lines;
    for (int i = 0; i < shot.perShootNum; ++i) {
        lines.push_back(toRadians(static_cast<float>(i) * step - shot.maxAngle / 2));
    }
    return lines;
}

} // namespace

Weapon::Weapon(const ItemData& row, Player& owner)
    : _data(row), _shot(row.weapon.value_or(WeaponLevelRow{})), _owner(owner), _lines(fanOf(_shot)) {
    _shot.maxPower = std::max(_shot.maxPower, 1);
    _curPower = static_cast<float>(_shot.maxPower);
    _buffIds = idsIn(_shot.buffs);

    _body = addChild(Skeleton::create(fmt::format("spine/weapon/{}", Id())));
    _body->play("await", true);
    _body->setSkin(fmt::format("skin_{}", _data.gunId));
    if (_owner.IsSelf()) addDirectionLines();
    scheduleUpdate([this](float dt) { update(dt); });
}

bool Weapon::IsGun() const { return _shot.itemType.find("gun") != std::string::npos; }

Vec2 Weapon::mapPointOf(std::string_view bone) const {
    return GameManager::converToMapPosition(_body->toWorld(_body->setupBonePosition(bone).value_or(Vec2{})));
}
Vec2 Weapon::getMuzzlePosition() const { return mapPointOf("qianghuo_1"); }
Vec2 Weapon::getWeaponPosition() const { return mapPointOf("root"); }

// --- Where it points.

void Weapon::pointTo(float radian) {
    _radian = radian;
    setRotation(360 - toDegrees(radian));
    _body->setScaleY(std::cos(radian) < 0 ? -1 : 1); // never upside down
}

void Weapon::update(float /*dt*/) { pointTo(_rotationType == RotationType::attack ? _attackRadian : _moveRadian); }

void Weapon::setMoveRadian(std::optional<float> radian) {
    _moveRadian = radian.value_or(0);
    if (!_isAttacking) _attackRadian = _moveRadian;
}

void Weapon::setAttackRadian(std::optional<float> radian) {
    _attackRadian = radian.value_or(0);
    setDirectionLineBegin();
    update();
}

void Weapon::setDirRadian(float radian) {
    _attackRadian = radian;
    setDirectionLineBegin();
    update();
}

void Weapon::setAttackState(int state) {
    _attackState = state;
    if (state == 0 && !_isAttacking) _rotationType = RotationType::move;
}

// --- An attack.

void Weapon::prepareAttack() {
    _prepareAttack = true;
    _rotationType = RotationType::attack;
    if (GetShootType() == ShootType::touchUp) _isAttacking = true;
    if (_shot.itemType == "knife") _body->play("attack1", false);
}

void Weapon::beginAttack(float radian) {
    _prepareAttack = false;
    _rotationType = RotationType::attack;
    _isAttacking = true;
    _attackRadian = radian;
    pointTo(radian);
    setDirectionLineEnd();
}

void Weapon::attack(float radian) {
    beginAttack(radian);
    IsGun() ? shoot(radian) : swing(radian);
}

void Weapon::throwAttack(Vec2 endPoint, float radian) {
    beginAttack(radian);
    if (!IsGun()) return swing(radian);
    _body->play("attack", false);
    fireSeries([this, endPoint] { addThrow(endPoint); });
    UpdatePower();
}

void Weapon::endAttack() {
    _shootNumber = 0;
    _isAttacking = false;
    stopAction(std::exchange(_shootHandler, ActionId::None));
    stopAction(std::exchange(_powerHandler, ActionId::None));
    // A touchDown weapon stays on its target until the attack state ends.
    if (!_prepareAttack && GetShootType() != ShootType::touchDown) _rotationType = RotationType::move;
}

void Weapon::cancel() {
    _prepareAttack = false;
    setDirectionLineEnd();
    endAttack();
}

void Weapon::playAttackSound() const { playMatchEffect(_owner, fmt::format("effect_attack_{}", Id())); }

void Weapon::shoot(float radian) {
    if (Id() != FlameThrower) _body->play("attack", false);
    if (_shot.maxAngle > 0) {
        playAttackSound();
        for (const float line : _lines) addNormalBullet(radian + line);
        _shootNumber = _shot.perShootNum;
        stopAction(_powerHandler);
        _powerHandler = after(_shot.minShootCD, [this] { endAttack(); });
    } else {
        fireSeries([this, radian] { addNormalBullet(radian); });
    }
    UpdatePower();
}

void Weapon::fireSeries(std::function<void()> fire) {
    playAttackSound();
    fire();
    _shootNumber = 1;
    stopAction(_shootHandler);
    _shootHandler = every(_shot.minShootCD, [this, fire = std::move(fire)] {
        if (_shootNumber >= _shot.perShootNum) {
            // A touchDown weapon leaves the timer to the next shot, or to the end of the attack.
            if (GetShootType() != ShootType::touchDown) endAttack();
            return;
        }
        playAttackSound();
        ++_shootNumber;
        fire();
    });
}

void Weapon::launch(BulletFlight flight) {
    const MapLayer* map = GameManager::getMapLayer();
    const auto bullet = map ? BulletFactory::Create(Id(), _data.gunId) : nullptr;
    if (!bullet) return;
    flight.speed = _shot.speed;
    flight.start = getMuzzlePosition();
    flight.shooter = _owner.Movement().CurrPos();
    flight.distance = _shot.range;
    flight.ownId = _owner.UserId();
    flight.explosion = _shot.explosion;
    bullet->SetData(flight);
    map->DynamicLayer().addChild(bullet, BulletZ);
    // The bullet's body goes where the shooter's body is, among the bodies that it can touch.
    if (const Entity* shooter = _owner.GetEntity()) {
        if (Node* bodies = shooter->GetPrefab()->parent()) bullet->BodyAddTo(*bodies);
    }
}

void Weapon::addNormalBullet(float radian) { launch({.rad = radian}); }
void Weapon::addThrow(Vec2 endPoint) { launch({.endPos = endPoint}); }

void Weapon::addPepperingBullet(float radian) {
    constexpr std::array Offsets{0, 10, 0, -10};
    addNormalBullet(radian + toRadians(static_cast<float>(Offsets[std::max(_shootNumber - 1, 0) % Offsets.size()])));
}

// --- The knife.

void Weapon::swing(float radian) {
    _body->play("attack", false);
    stopAction(_powerHandler);
    _powerHandler = after(SwingTime, [this] { endAttack(); });
    after(ChopDelay, [this, radian] { chop(radian); });
}

void Weapon::chop(float radian) {
    if (!_owner.IsAlive()) return;
    // Each client decides its own player's swings. A computer player's swing is decided by every client that hears it.
    const bool isDecidedHere = _owner.IsSelf() || (_owner.UserId() < 0 && GameManager::getIsCanMusic(_owner) > 0);
    const bool hasHit = isDecidedHere && hurtWhoeverIsInFront(radian);
    playMatchEffect(_owner, fmt::format("effect_attack_{}{}", hasHit ? "hit_" : "", Id()));
    _isAttacking = false;
    if (GetShootType() != ShootType::touchDown || _attackState == 0) _rotationType = RotationType::move;
}

bool Weapon::hurtWhoeverIsInFront(float radian) {
    const Vec2 from = _owner.Movement().CurrPos() + Player::WeaponPos;
    bool hasHit = false;
    for (const auto& [id, player] : GameManager::getPlayers()) {
        if (!player || BulletLogic::IsSpared(*player, _owner.UserId())) continue;
        const Vec2 direction = player->Movement().CurrPos() + ChopAim - from;
        if (direction.length() >= _shot.range + ChopReach || !isInFront(direction, radian)) continue;
        if (!BulletLogic::CanAttack(id, _owner.UserId())) continue;
        NetworkManager::addHitMessage(id, _owner.UserId(), Id());
        hasHit = true;
    }
    return hasHit;
}

// --- The clip.

void Weapon::tellPower() const {
    const auto perShot = static_cast<float>(std::max(_shot.perShootNum, 1));
    EventManager::dispatchEvent(
        REFRESH_WEAPON_POWER{.power = _curPower / perShot, .max = static_cast<float>(_shot.maxPower) / perShot});
}

void Weapon::UpdatePower() {
    if (!_owner.IsSelf()) return;
    _curPower -= static_cast<float>(_shot.perShootNum);
    tellPower();
}

void Weapon::StartReloading() {
    _isReloading = true;
    UpdateLine();
}

void Weapon::Reloading() {
    _curPower = static_cast<float>(_shot.maxPower);
    _isReloading = false;
    UpdateLine();
    tellPower();
}

float Weapon::ReloadingTime() const {
    return UserInfo::getEquipSkin() == QuickReloader ? _shot.powerCD * (1 - 0.33F) : _shot.powerCD;
}

bool Weapon::IsFull() const { return !_owner.IsSelf() || _curPower >= static_cast<float>(_shot.maxPower); }

// --- The lines along which the local player aims.

void Weapon::addDirectionLines() {
    constexpr float Height = 38;
    constexpr Rect Centre{50, 10, 2, 2};
    const Vec2 muzzle = _body->setupBonePosition("qianghuo_1").value_or(Vec2{});
    for (const float line : _lines) {
        const auto node = addChild(Node::create(), Vec2{muzzle.x - 5, 0});
        node->setCascadeOpacity(true);
        node->setVisible(false);
        const auto add = [&](const std::shared_ptr<Sprite>& sprite) {
            sprite->setRotation(-toDegrees(line));
            return node->addChild(sprite, {.anchor = Anchor::Left});
        };
        if (IsGun()) {
            const Size size{_shot.range, Height};
            _directionLines.push_back({node, add(NineSlice::create("#ui_directionLine.png", size, Centre)),
                                       add(NineSlice::create("#ui_directionLine_red.png", size, Centre))});
        } else {
            _directionLines.push_back({node, add(Sprite::create("#ui_knifeRange.png")), nullptr});
        }
    }
}

void Weapon::setDirectionLineBegin() {
    if (GetShootType() != ShootType::touchUp) return;
    for (const DirectionLine& line : _directionLines) {
        if (line.node->isVisible()) continue;
        line.node->setOpacity(0);
        line.node->setVisible(true);
        line.node->runAction(Actions::fadeIn(0.1F));
    }
    UpdateLine();
}

void Weapon::setDirectionLineEnd() {
    for (const DirectionLine& line : _directionLines) {
        line.node->stopAllActions();
        line.node->setVisible(false);
    }
}

void Weapon::UpdateLine() {
    for (const DirectionLine& line : _directionLines) {
        if (!line.reloading) continue;
        line.ready->setVisible(!_isReloading);
        line.reloading->setVisible(_isReloading);
    }
}

} // namespace classic
