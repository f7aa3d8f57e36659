#include "app/model/bullet/BaseBullet.h"

#include "app/events/ClassicMapEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/match/BulletManager.h"
#include "app/ui/FrameRuns.h"

namespace classic {
namespace {
constexpr int Piercing = 10011;
constexpr Size HitBox{5, 5};
} // namespace

BaseBullet::BaseBullet(int weaponId) : Sprite(fmt::format("#shot_{}_1.png", weaponId)), id(weaponId) {}

void BaseBullet::reuse(const BulletRecord& record) {
    _record = record;
    _currPos = record.originPos;
    _noCareUserId = record.userId;
    _hitPlayers.clear();
    _isDestroied = false;
    _isNeedExplosion = false;
    stopAllActions();
    setVisible(true);
    setZ(GameManager::getZorder(record.weaponPos.y));
    loopRun(*this, fmt::format("shot_{}", id), 0.03F);
    aim();
    scheduleUpdate([this](float dt) { update(dt); });
}

void BaseBullet::unuse() {
    setVisible(false);
    unscheduleUpdate();
}

void BaseBullet::aim() {
    setPosition(_record.originPos);
    setRotation(360 - toDegrees(_record.radian));
    _newRange = _record.range;
    _endPos = _record.originPos + Vec2::fromAngle(_record.radian) * _record.range;
    const auto wall = GameManager::getNearestCollisionPoint(_record.originPos, _endPos);
    if (!wall) return;
    if (wall->distanceTo(_record.weaponPos) < _record.originPos.distanceTo(_record.weaponPos)) {
        _isDestroied = _isNeedExplosion = true; // the muzzle is in the wall
        return;
    }
    _newRange = wall->distanceTo(_record.originPos);
    _endPos = *wall;
}

void BaseBullet::setReverse(int64_t userId) {
    _noCareUserId = userId;
    _record.radian += Pi;
    _record.originPos = _record.weaponPos = _currPos;
    aim();
}

bool BaseBullet::judgeOutRange(Vec2 next) const { return next.distanceTo(_record.originPos) >= _newRange; }

void BaseBullet::update(float dt) {
    if (_isDestroied) return destroy();
    const Rect box{_currPos, HitBox};
    const Vec2 next = _currPos + Vec2::fromAngle(_record.radian) * (_record.speed * dt);
    if (judgeOutRange(next)) {
        _currPos = _endPos;
        _isDestroied = true;
        _isNeedExplosion = _newRange < _record.range || id == Bursting;
    } else {
        _currPos = next;
    }
    if (judgeHitPlayer(box)) {
        _isDestroied = _isDestroied || id != Piercing;
        _isNeedExplosion = id == Bursting;
    }
    setPosition(_currPos);
}

void BaseBullet::destroy() {
    stopAllActions();
    judgeHitOtherPlayers();
    for (const int64_t player : _hitPlayers) NetworkManager::addHitMessage(player, _record.userId, id);
    if (_isNeedExplosion) EventManager::dispatchEvent(ADD_EXPLOSION{.id = id, .x = _currPos.x, .y = _currPos.y});
    BulletManager::recycleBullet(std::static_pointer_cast<BaseBullet>(shared_from_this()));
}

} // namespace classic
