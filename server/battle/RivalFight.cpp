// How a computer player fights: whom it dares to take on, where it stands, and how well it aims.
#include <tuple>
#include <utility>

#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "server/battle/Battle.h"

namespace server {
namespace {

constexpr double ReactionTime = 0.6;
// Longer before it fires at a person, who has to find out first what is going on.
constexpr double FairWarning = 0.9;

} // namespace

bool Rival::isSpared(const Contender& who) {
    constexpr double Grace = 15;
    return who.who.isNewcomer && who.stands() && Clock::now() - who.landsAt < Grace;
}

Contender* Rival::chooseEnemy() {
    Contender* best = nullptr;
    double bestCost = 0;
    for (Contender& other : _battle.contenders()) {
        if (other.team == _self.team || !_battle.sees(_self, other) || !dares(other)) continue;
        double cost = _self.at().distanceTo(other.at());
        if (other.id() == _enemyId) cost -= 150;
        if (other.id() == _self.attackerId) cost -= 100;
        // The fallen can wait.
        if (other.isDown()) cost += 600;
        if (!best || cost < bestCost) std::tie(best, bestCost) = std::pair(&other, cost);
    }
    const int64_t id = best ? best->id() : 0;
    if (std::exchange(_enemyId, id) != id) {
        const bool isPerson = best && !best->who.isRival;
        _enemySince = Clock::now();
        _nextShot = _enemySince + (isPerson ? FairWarning : ReactionTime) / _skill;
        _burstEndsAt = 0;
    }
    return best;
}

// At first everybody would rather find a gun than trouble.
bool Rival::dares(const Contender& enemy) const {
    constexpr float TooNear = 110;
    constexpr float Close = 330;
    if (_self.who.isMonster) return true;
    const float distance = _self.at().distanceTo(enemy.at());
    const bool isEarly = _battle.gas().step() < 2 && !_battle.options().isSiege;
    const bool isProvoked = _self.attackerId == enemy.id() && Clock::now() - _self.lastHurtAt < 4;
    if (isSpared(enemy) && !isProvoked) return false;
    if (!_self.gun && distance > TooNear) return false;
    if (isEarly && distance > Close && !isProvoked) return false;
    // A person is not set upon by a crowd.
    const int most = isEarly ? 1 : 2;
    return enemy.who.isRival || enemy.id() == _enemyId || _battle.huntersOf(enemy) < most;
}

void Rival::fight(Contender& enemy) {
    _way.clear();
    _wantedKey = 0;
    trick(enemy);
    manoeuvre(enemy);
}

// Round its enemy, as near as its weapon wants; away from it with a wound to dress.
void Rival::manoeuvre(Contender& enemy) {
    const Vec2 at = _self.at();
    const float reach = _battle.rules().gun(_self.weapon()).reach;
    const bool isWeak = _self.hp * 10 < _self.maxHp * 3 && _self.bandages > 0;
    const float distance = _self.gun ? std::clamp(reach * 0.65f, 180.f, 380.f) : 60;
    if (isWeak && at.distanceTo(enemy.at()) > 350) _battle.useBandage(_self);
    if (Clock::now() > _turnsAt) {
        _turnsAt = Clock::now() + _battle.chance().real(0.6f, 1.8f);
        _turn = _battle.chance().happens(0.5f) ? 1 : -1;
    }
    // Who has run right into it steps back anywhere.
    const bool isUpon = at.distanceTo(enemy.at()) < 1;
    const Vec2 outwards = isUpon ? Vec2::fromAngle(_battle.chance().real(0, 2 * Pi)) : (at - enemy.at()).normalized();
    const Vec2 wish = enemy.at() + outwards.rotated(_turn * 0.5f) * (isWeak ? 600 : distance);
    const Vec2 step = at + (wish - at).normalized() * std::min(at.distanceTo(wish), _self.speed() * 0.25f);
    const Gas& gas = _battle.gas();
    const bool isOpen = _battle.floor().canWalk(at, step) && (gas.edge().holds(step) || !gas.edge().holds(at));
    if (isOpen && at.distanceTo(step) > 5) return stepTo(step);
    _turnsAt = 0;
    if (!isOpen && !_self.gun) goTo(enemy.at());
}

void Rival::trick(Contender& enemy) {
    Chance& chance = _battle.chance();
    const Vec2 at = _self.at();
    const float distance = at.distanceTo(enemy.at());
    const bool isHurt = Clock::now() - _self.lastHurtAt < 1;
    const auto use = [&](int propId, float rate) {
        const auto held = _self.props.find(propId);
        if (held == _self.props.end() || held->second <= 0 || !chance.happens(rate)) return;
        // People throw where somebody stood.
        const Vec2 spread{chance.real(-70, 70), chance.real(-70, 70)};
        _battle.useProp(_self, propId, propId == PropIds::Trap ? at + (enemy.at() - at) * 0.4f : enemy.at() + spread);
    };
    if (distance > 180 && distance < 440) {
        use(PropIds::Grenade, 0.08f);
        use(PropIds::Flash, 0.06f);
        use(PropIds::Trap, 0.04f);
    }
    if (isHurt) use(PropIds::Shield, 0.2f);
    if (isHurt && _self.hp * 2 < _self.maxHp) {
        use(PropIds::Shoes, 0.15f);
        use(PropIds::Cloak, 0.15f);
        if (chance.happens(0.12f)) blinkTowards(at + (at - enemy.at()).normalized() * 380);
    }
    if (_self.who.heroId == HeroIds::Lightning && distance < 300 && chance.happens(0.05f))
        blinkTowards(enemy.at() + (enemy.at() - at).normalized() * 90);
}

bool Rival::blinkTowards(Vec2 goal) {
    const Vec2 at = _self.at();
    for (const float share : {1.f, 0.75f, 0.5f}) {
        const Vec2 point = lerp(at, goal, share);
        if (Clock::now() < _self.blinkReadyAt || !_battle.floor().canStand(point)) continue;
        _battle.blink(_self, point, false);
        return true;
    }
    return false;
}

// After a fight.
void Rival::refill() {
    constexpr double Quiet = 1;
    const BattleGun& gun = _battle.rules().gun(_self.weapon());
    if (_shotsLeft >= gun.shots || Clock::now() - _self.lastShotAt < Quiet) return;
    _shotsLeft = gun.shots;
    _nextShot = Clock::now() + gun.reload;
    _battle.reload(_self);
}

// In bursts, with an aim that settles while the enemy stays in sight.
void Rival::shoot() {
    const double now = Clock::now();
    const Contender* enemy = _enemyId && now >= _nextShot ? _battle.contender(_enemyId) : nullptr;
    if (!enemy || !enemy->isAlive() || _battle.phase() != Battle::Phase::Fighting || _self.buff(BuffIds::Flashed))
        return;
    Chance& chance = _battle.chance();
    const BattleGun& gun = _battle.rules().gun(_self.weapon());
    const Vec2 way = enemy->at() + Vec2{0, 4} - _self.at();
    if (way.length() > gun.reach || !_battle.floor().canShoot(_self.at(), enemy->at())) {
        _nextShot = now + 0.2;
        return;
    }
    if (gun.shots > 0 && _shotsLeft <= 0) {
        _shotsLeft = gun.shots;
        _nextShot = now + gun.reload;
        return _battle.reload(_self);
    }
    if (now > _burstEndsAt) {
        const bool rests = _burstEndsAt > 0;
        _burstEndsAt = now + chance.real(0.8f, 1.6f);
        if (rests) {
            _nextShot = now + chance.real(0.3f, 0.9f) / _skill;
            _burstEndsAt += _nextShot - now;
            return;
        }
    }
    const double watched = now - _enemySince;
    const bool isMoving = now < enemy->arrivesAt || now - enemy->lastMovedAt < 0.2;
    float error = 0.08f + 0.16f * std::exp(-watched / 2) + (isMoving ? 0.08f : 0);
    // A person may learn from the first meeting.
    if (!enemy->who.isRival) error *= _battle.gas().step() < 1 ? 2.2f : 1;
    // The sum of two is near the middle more often than at the edges.
    const float miss = (chance.real(-1, 1) + chance.real(-1, 1)) * error / _skill;
    --_shotsLeft;
    // No thumb is as fast as the fastest gun.
    _nextShot = now + std::max(0.1f, gun.interval) * chance.real(1, 1.15f);
    _battle.fire(_self, way.angle() + miss);
}

} // namespace server
