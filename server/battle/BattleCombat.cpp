// Hits and what comes of them: wounds, going down, help and death.
#include <algorithm>
#include <ranges>
#include <set>
#include <utility>
#include <vector>

#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "server/battle/Battle.h"

namespace server {
namespace {

namespace Types = BattleGameDefined::ItemTypes;

constexpr int GasKill = 6001;
constexpr int BombKill = 6002;
constexpr int BombDamage = 260;
constexpr double PulseTime = 0.5;

constexpr int BandageHeals = 350;
constexpr double BandagePause = 5;

// Generous: the client asks once, when the hero's outline touches the circle, and the place known here lags behind.
constexpr float HelpReach = 300;
constexpr double HelpTime = 5;
constexpr int RaisedHp = 350;
constexpr int BleedingPerPulse = 20;

// Where a bullet leaves and where it should arrive, above the feet.
constexpr Vec2 Muzzle{0, 36};
constexpr Vec2 Chest{0, 40};
constexpr float BodyRadius = 26;

// The share of extra damage that a gun gains while it fires without a pause.
float suppression(const Contender& by) { return std::clamp<float>((Clock::now() - by.firingSince) * 0.08, 0, 0.3); }

} // namespace

int Battle::basicHp(const Contender& who) const {
    constexpr int Extra = 150;
    return Contender::BaseHp + (hasAbility(who.who.heroId, BuffIds::Vitality) ? Extra : 0);
}

void Battle::fire(Contender& who, float radian) {
    if (!who.stands()) return;
    noteShot(who);
    _observer.fired(who, radian);
    if (_phase != Phase::Fighting) return;
    // A person's client reports what hits its player.
    const BattleGun& gun = _rules.gun(who.weapon());
    const Vec2 from = who.at() + Muzzle;
    for (int bullet = 0; bullet < gun.bullets; ++bullet) {
        const Vec2 course = Vec2::fromAngle(radian + _chance.real(-0.5f, 0.5f) * gun.spread);
        Contender* struck = nullptr;
        float nearest = gun.reach;
        for (Contender& other : _contenders) {
            const Vec2 way = other.at() + Chest - from;
            const float along = way.dot(course);
            if (other.team == who.team || !other.isAlive() || other.place != Contender::Place::Ground) continue;
            if (along <= 0 || along >= nearest || std::abs(way.cross(course)) > BodyRadius) continue;
            nearest = along;
            struck = &other;
        }
        if (struck && struck->who.isRival && floor().canShoot(who.at(), struck->at())) hit(*struck, who, gun.id, 1);
    }
}

void Battle::noteShot(Contender& who) {
    constexpr double Pause = 1;
    if (Clock::now() - who.lastShotAt > Pause) who.firingSince = Clock::now();
    who.lastShotAt = Clock::now();
    if (_rules.isCloakFragile) removeBuff(who, BuffIds::Cloak);
    reveal(who);
}

void Battle::hit(Contender& who, Contender& by, int gunId, int bullets) {
    constexpr float Critical = 1.5f;
    if (who.team == by.team || !_rules.guns.contains(gunId)) return;
    HealthChange how{.causeId = by.id(), .weapon = gunId, .kind = HealthChange::Shot};
    const BattleGun gun = by.arms(gunId);
    float factor = 1 + by.gearValue(Types::Muzzle) / 100 + by.who.strength;
    if (const Contender::Buff* thirst = by.buff(BuffIds::Bloodthirst)) factor += 0.08f * (thirst->stack - 1);
    if (by.buff(BuffIds::Suppression)) factor += suppression(by);
    const Contender* partner = partnerOf(by);
    if (by.buff(BuffIds::WolfPack) && partner && partner->stands() && partner->at().distanceTo(by.at()) < 450) {
        factor += 0.15f;
        how.kind = HealthChange::Pack;
    }
    if (_chance.happens((by.gearValue(Types::Sight) + gun.sumOf(GunTrait::HitsHard)) / 100)) {
        factor *= Critical;
        how.isCritical = true;
    }
    // The players see this kind of hit, so it happens only now and then.
    if (by.buff(BuffIds::Serious) && by.hp * 5 < by.maxHp * 2 && _chance.happens(0.25f)) {
        factor *= 2;
        how.kind = HealthChange::HeavyBlow;
    }
    const int before = who.hp;
    hurt(who, std::lround(gun.damage * bullets * factor * exposure(who)), how);
    workTraits(who, by, gun, before - who.hp);
}

float Battle::exposure(const Contender& who) {
    float share = 1 - who.gearValue(Types::Vest) / 100;
    if (who.buff(BuffIds::HeavyArmour)) share *= 0.85f;
    if (who.buff(BuffIds::Shield)) share *= 0.3f;
    return share;
}

void Battle::hurt(Contender& who, int damage, HealthChange how) {
    if (_phase != Phase::Fighting || who.place != Contender::Place::Ground || !who.isAlive() || damage <= 0) return;
    Contender* cause = contender(how.causeId);
    if (how.kind != HealthChange::Drain) who.lastHurtAt = Clock::now();
    who.attackerId = how.causeId ? how.causeId : who.attackerId;
    if (who.isDown()) {
        how.stay = -std::min(who.stay, damage);
        who.stay += how.stay;
    } else {
        how.hp = -std::min(who.hp, damage);
        who.hp += how.hp;
        who.damageTaken -= how.hp;
        if (cause) cause->damageDealt -= how.hp;
        const Contender* partner = partnerOf(who);
        if (who.hp == 0 && _rules.hasRescue && partner && partner->hp > 0) who.stay = Contender::FullStay;
        who.healing = 0;
    }
    reveal(who);
    if (who.isAlive()) return _observer.healthChanged(who, how);

    if (cause) ++cause->kills;
    _observer.died(who, {cause, how.weapon, damage, cause && !std::exchange(_hasKilled, true)});
    _observer.healthChanged(who, how);
    if (cause && cause->buff(BuffIds::Bloodthirst))
        addBuff(*cause, {.id = BuffIds::Bloodthirst, .stack = std::min(1 + cause->kills, 6)});
    if (cause && _rules.doKillsRefresh && !who.who.isMonster)
        cause->blinkReadyAt = cause->returnsUntil = cause->healReadyAt = 0;
    bury(who, how);
}

void Battle::bury(Contender& who, const HealthChange& how) {
    who.standAt(who.at());
    who.diedAt = Clock::now();
    // A player who may come back keeps everything.
    if (_options.isSiege) return;
    leaveBelongings(who);
    Contender* partner = partnerOf(who);
    // With nobody left to help, a downed partner dies too, which ends the whole team.
    if (partner && partner->isDown()) return hurt(*partner, partner->stay, how);
    const bool isFinal = !partner || !partner->isAlive();
    who.rank = teamsLeft() + isFinal;
    if (partner && isFinal) partner->rank = who.rank;
    _observer.ended(who, isFinal);
    if (partner && isFinal) _observer.ended(*partner, true);
    endIfDecided();
}

void Battle::useBandage(Contender& who) {
    if (!who.stands() || who.bandages == 0 || who.hp == who.maxHp || Clock::now() < who.healReadyAt) return;
    --who.bandages;
    who.healReadyAt = Clock::now() + BandagePause;
    who.healing += BandageHeals;
    _observer.bandaged(who);
}

void Battle::heal(Contender& who, int amount) {
    const int gained = std::min(amount, who.maxHp - who.hp);
    if (gained <= 0) return;
    who.hp += gained;
    who.healed += gained;
    _observer.healthChanged(who, {.hp = gained});
}

bool Battle::treat(Contender& helper, Contender& who, bool begins) {
    if (!begins) {
        if (who.helper != helper.id()) return false;
        who.helper = 0;
        _observer.treated(who, false);
        return true;
    }
    if (helper.team != who.team || !helper.stands() || !who.isDown() || who.helper ||
        helper.at().distanceTo(who.at()) > HelpReach)
        return false;
    who.helper = helper.id();
    who.treatedSince = Clock::now();
    _observer.treated(who, true);
    return true;
}

void Battle::tendTheFallen(Contender& who) {
    if (!who.isDown() || !who.helper) return;
    Contender* helper = contender(who.helper);
    if (!helper || !helper->stands() || helper->at().distanceTo(who.at()) > HelpReach) {
        who.helper = 0;
        return _observer.treated(who, false);
    }
    if (Clock::now() - who.treatedSince < HelpTime) return;
    who.helper = 0;
    who.stay = 0;
    who.hp = RaisedHp;
    _observer.rose(who);
}

// Bleeding, healing and gas, twice a second.
void Battle::pulse(Contender& who) {
    if (who.place != Contender::Place::Ground || !who.isAlive()) return;
    if (who.isDown() && !who.helper) hurt(who, BleedingPerPulse, {.kind = HealthChange::Drain});
    if (who.hp > 0) {
        const int bandaged = std::min(who.healing, BandageHeals / 7);
        who.healing -= bandaged;
        const bool rests = Clock::now() - who.lastMovedAt > 2 && Clock::now() - who.lastHurtAt > 2;
        heal(who, bandaged + (rests && who.buff(BuffIds::Photosynthesis) ? 8 : 0));
        if (_rules.isInGrass(who.at())) who.hidden += PulseTime;
        workAfflictions(who, PulseTime);
    }
    if (!_gas.edge().holds(who.at())) hurt(who, std::lround(_gas.damage() * PulseTime), {.weapon = GasKill});
}

void Battle::workGas() {
    if (_gas.step() < 0 && Clock::now() >= _gasBeginsAt) {
        _gas.begin();
        _observer.gasChanged();
    } else if (_gas.tick()) {
        _observer.gasChanged();
        // Bombs fall while the gas rests before the third circle. Before the second and the fourth, an air drop comes.
        if (!_gas.isMoving() && _gas.step() == 2) {
            _bombing.announce(floor().spotNear(_gas.safe().center));
            _observer.bombsAnnounced();
        } else if (!_gas.isMoving() && _gas.step() < 4) {
            announceAirDrop();
        }
    }
}

void Battle::workHazards() {
    const double now = Clock::now();
    if (!_options.isSiege) workGas();
    for (const Vec2 bomb : _bombing.tick()) {
        for (Contender& who : _contenders) {
            if (who.who.isRival && _bombing.hits(bomb, who.at())) bombard(who);
        }
    }
    if (_airDrop && now >= _airDrop->landsAt) dropAirBox();
    if (now < _nextPulse) return;
    _nextPulse = now + PulseTime;
    // If the gas would kill the last ones at once, the strongest wins, and a person rather than a rival.
    std::vector<Contender*> weakestFirst;
    for (Contender& who : std::views::reverse(_contenders)) weakestFirst.push_back(&who);
    std::ranges::stable_sort(weakestFirst, {}, &Contender::hp);
    for (Contender* who : weakestFirst) pulse(*who);
}

void Battle::bombard(Contender& who) {
    if (_bombing.isFalling()) hurt(who, std::lround(BombDamage * exposure(who)), {.weapon = BombKill});
}

} // namespace server
