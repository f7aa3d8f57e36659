// How a computer player fights: whom it dares to take on, where it stands, and how well it aims.
#include <tuple>
#include <utility>

#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "server/battle/Battle.h"

namespace server {
namespace {

constexpr double ReactionTime = 0.5;
// Additional seconds before it fires at a newcomer, who must first find out what is going on.
constexpr double FairWarning = 0.4;
// Seconds for which it looks for an enemy out of sight.
constexpr double Memory = 3;

} // namespace

bool Rival::isSpared(const Contender& who) {
    constexpr int FirstBattles = 3;
    constexpr double Grace = 15;
    return !who.who.isRival && who.who.battles < FirstBattles && who.stands() && Clock::now() - who.landsAt < Grace;
}

float Rival::mercyFor(const Contender& enemy) const {
    constexpr float Friendly = 4, Serious = 19;
    const Contender* person = enemy.who.isRival ? _battle.partnerOf(enemy) : &enemy;
    if (!person || person->who.isRival) return 0;
    // Monsters always go easy, since they are many.
    if (_self.who.isMonster) return 1;
    return std::clamp((Serious - person->who.battles) / (Serious - Friendly), 0.f, 1.f);
}

// Chooses the enemy. One that steps behind a corner isn't forgotten at once.
void Rival::look() {
    const double now = Clock::now();
    const Contender* best = nullptr;
    double bestCost = 0;
    for (const Contender& other : _battle.contenders()) {
        if (other.team == _self.team || !_battle.sees(_self, other) || !dares(other)) continue;
        double cost = _self.at().distanceTo(other.at());
        if (other.id() == _enemy.id) cost -= 150;
        if (other.id() == _self.attackerId) cost -= 100;
        // Downed enemies can wait.
        if (other.isDown()) cost += 600;
        if (!best || cost < bestCost) std::tie(best, bestCost) = std::pair(&other, cost);
    }
    if (!best) {
        _enemy.isInSight = false;
        const Contender* lost = _battle.contender(_enemy.id);
        if (!lost || !lost->isAlive() || now - _enemy.seenAt > Memory) _enemy = {};
        return;
    }
    if (best->id() != _enemy.id) {
        _enemy = {.id = best->id(), .since = now};
        _nextShot = now + (ReactionTime + FairWarning * mercyFor(*best)) / _skill;
        _burstEndsAt = 0;
    }
    _enemy.seenAt = now;
    _enemy.isInSight = true;
    _enemy.place = best->at();
}

// Whether the rival attacks this enemy. Early in a battle it would rather find a gun.
bool Rival::dares(const Contender& enemy) const {
    if (_self.who.isMonster) return true;
    // It is slower to let go of an enemy that it already fights.
    const bool isTaken = enemy.id() == _enemy.id;
    const float tooNear = isTaken ? 220 : 110, close = isTaken ? 660 : 330;
    const float distance = _self.at().distanceTo(enemy.at());
    const bool isEarly = _battle.gas().step() < 2 && !_battle.options().isSiege;
    const bool isProvoked = _self.attackerId == enemy.id() && Clock::now() - _self.lastHurtAt < 4;
    if (isSpared(enemy) && !isProvoked) return false;
    if (!_self.gun && distance > tooNear) return false;
    if (isEarly && distance > close && !isProvoked) return false;
    // Only a few rivals may attack the same person.
    const int most = isEarly ? 1 : 2;
    return enemy.who.isRival || isTaken || _battle.huntersOf(enemy) < most;
}

bool Rival::seesEnemy() { return _enemy.isInSight; }

bool Rival::fight() {
    Contender* enemy = seesEnemy() ? _battle.contender(_enemy.id) : nullptr;
    if (!enemy) return false;
    _way.clear();
    trick(*enemy);
    manoeuvre(*enemy);
    return true;
}

// Whether an enemy that it doesn't dare to fight has just hurt it.
bool Rival::isOutgunned() {
    constexpr double Fright = 1;
    constexpr float Distance = 450;
    const Contender* attacker = _battle.contender(_self.attackerId);
    if (!attacker || Clock::now() - _self.lastHurtAt > Fright || !_battle.sees(_self, *attacker)) return false;
    const Vec2 away = (_self.at() - attacker->at()).normalized();
    _goal = _battle.floor().spotNear(_self.at() + away * Distance);
    return true;
}

bool Rival::remembersEnemy() { return _enemy.id; }

// Goes to where it last saw the enemy, to look about there.
bool Rival::chase() {
    if (_enemy.id) goTo(_enemy.place);
    return _enemy.id;
}

// Circles the enemy at its weapon's best distance, or keeps away from it while it has a wound to dress.
void Rival::manoeuvre(Contender& enemy) {
    const Vec2 at = _self.at();
    // In the gas it goes to shelter first, and fires on its way.
    if (!_battle.gas().edge().holds(at)) return goTo(shelter());
    const float reach = _battle.rules().gun(_self.weapon()).reach;
    const bool isWeak = _self.hp * 10 < _self.maxHp * 3 && _self.bandages > 0;
    const float distance = _self.gun ? std::clamp(reach * 0.65f, 180.f, 380.f) : 60;
    if (isWeak && at.distanceTo(enemy.at()) > 350) _battle.useBandage(_self);
    if (Clock::now() > _turnsAt) {
        _turnsAt = Clock::now() + _battle.chance().real(0.6f, 1.8f);
        _turn = _battle.chance().happens(0.5f) ? 1 : -1;
    }
    // If it has run right into the enemy, it steps back in any direction.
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
        // Throws as inexactly as people do.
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

// Reloads after a fight.
void Rival::refill() {
    constexpr double Quiet = 1;
    const BattleGun& gun = _battle.rules().gun(_self.weapon());
    if (_shotsLeft >= gun.shots || Clock::now() - _self.lastShotAt < Quiet) return;
    _shotsLeft = gun.shots;
    _nextShot = std::max(_nextShot, Clock::now() + gun.reload);
    _battle.reload(_self);
}

// Fires in bursts, with an aim that settles while the enemy stays in sight.
void Rival::shoot() {
    const double now = Clock::now();
    const Contender* enemy = _enemy.id && now >= _nextShot ? _battle.contender(_enemy.id) : nullptr;
    if (!enemy || !enemy->isAlive() || _battle.phase() != Battle::Phase::Fighting || _self.buff(BuffIds::Flashed))
        return;
    Chance& chance = _battle.chance();
    const BattleGun& gun = _battle.rules().gun(_self.weapon());
    const Vec2 way = enemy->at() + Vec2{0, 4} - _self.at();
    if (way.length() > gun.reach || !_battle.sees(_self, *enemy)) {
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
    const double watched = now - _enemy.since;
    const bool isMoving = now < enemy->arrivesAt || now - enemy->lastMovedAt < 0.2;
    float error = 0.08f + 0.16f * std::exp(-watched / 2) + (isMoving ? 0.08f : 0);
    error *= 1 + 1.2f * mercyFor(*enemy);
    // The sum of two random numbers is near the middle more often than at the edges.
    const float miss = (chance.real(-1, 1) + chance.real(-1, 1)) * error / _skill;
    --_shotsLeft;
    // No thumb is as fast as the fastest gun.
    _nextShot = now + std::max(0.1f, gun.interval) * chance.real(1, 1.15f);
    _battle.fire(_self, way.angle() + miss);
}

} // namespace server
