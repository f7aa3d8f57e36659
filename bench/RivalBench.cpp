// How the computer players of a battle fare against an average person, whose aim is off by up to 15 degrees and whose
// first shot comes after 0.4 s. This benchmark is the measure for the balance of battles: the person should win about
// half of the first five, one in five from the twentieth on, and never have three `hunters` at once. Only the server's
// rules run, the same every time. The arguments: how many battles the person has finished `before`, whether there is a
// partner, whether it is the first generation's match, and the rule `rivalAim` in percent.
//
// `won` is the person's share of victories, `seconds` a battle's length, `deaths` the time from the first death to the
// last, and `gas` the number of deaths in the gas. A rival is `armed` that many seconds after the landing; he `takes`
// up an enemy that often, and `holds` him for that many seconds. `share` is the partner's part of the pair's damage
// while the person lived, and `unarmed` the time until the partner has a gun.
#include <benchmark/benchmark.h>

#include <ranges>
#include <set>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "server/battle/Battle.h"
#include "server/classic/Battlefield.h"

using namespace server;

namespace {

constexpr double Tick = 1.0 / 20;
// Short steps, so that no bullet jumps over a player.
constexpr int FramesPerTick = 3;
constexpr double Frame = Tick / FramesPerTick;
constexpr int64_t Person = 1;

constexpr Vec2 Muzzle{0, 36};
// The body above the feet, enlarged by a bullet's size.
constexpr Rect Body{-21, -6, 42, 92};

// Bullets as a client would show them: they take time to arrive, so they may miss a player who moves on.
class Bullets {
public:
    explicit Bullets(Battle& battle) : _battle(battle) {}

    void fire(const Contender& by, float radian) {
        constexpr float Speed = 1350;
        const BattleGun& gun = _battle.rules().gun(by.weapon());
        for (int bullet = 0; bullet < gun.bullets; ++bullet) {
            const float aside = gun.bullets == 1 ? 0 : gun.spread * (bullet / (gun.bullets - 1.f) - 0.5f);
            _flying.push_back({by.id(), gun.id, by.at(), Vec2::fromAngle(radian + aside) * Speed, gun.reach / Speed});
        }
    }

    void fly() {
        std::erase_if(_flying, [this](Bullet& bullet) { return isOver(bullet); });
    }

private:
    struct Bullet {
        int64_t byId;
        int gun;
        // The point on the ground below the bullet.
        Vec2 at;
        Vec2 speed;
        double left;
    };

    // Only hits by or on the person count here; the rules decide those among rivals.
    bool isOver(Bullet& bullet) {
        const Vec2 next = bullet.at + bullet.speed * Frame;
        Contender* by = _battle.contender(bullet.byId);
        if (!by || (bullet.left -= Frame) <= 0 || !_battle.floor().canShoot(bullet.at, next)) return true;
        bullet.at = next;
        for (Contender& who : _battle.contenders()) {
            const bool isMeant = bullet.byId == Person ? who.id() != Person : who.id() == Person;
            if (!isMeant || who.team == by->team || !who.isAlive() || who.place != Contender::Place::Ground) continue;
            if (!Body.contains(bullet.at + Muzzle - who.at())) continue;
            _battle.hit(who, *by, bullet.gun, 1);
            return true;
        }
        return false;
    }

    Battle& _battle;
    std::vector<Bullet> _flying;
};

class MiddlingPlayer {
public:
    MiddlingPlayer(Battle& battle, Contender& self, Bullets& bullets, uint32_t seed)
        : _battle(battle), _self(self), _bullets(bullets), _chance(seed) {}

    void play() {
        if (!_self.isAlive()) return;
        if (_self.place == Contender::Place::Plane) return ride();
        if (_self.place == Contender::Place::Parachute) return step(_landing);
        if (_self.place != Contender::Place::Ground || !_self.stands()) return;
        look();
        if (_self.hp * 2 < _self.maxHp && _self.healing == 0) _battle.useBandage(_self);
        const Contender* enemy = _enemyId ? _battle.contender(_enemyId) : nullptr;
        if (enemy) shoot(*enemy);
        if (enemy && _self.gun) return circle(*enemy);
        if (!fleeGas() && !help() && !loot()) walk(_battle.gas().step() < 0 ? _self.at() : _battle.gas().safe().center);
    }

private:
    void ride() {
        const Battle::Plane& plane = _battle.plane();
        const Vec2 course = (plane.to - plane.from).normalized();
        if (_landing == Vec2{}) {
            const float along = _chance.real(_battle.rules().flight.doorsOpen + 300, plane.from.distanceTo(plane.to));
            const Vec2 wish = plane.from + course * along + course.rotated(Pi / 2) * _chance.real(-900, 900);
            const auto points =
                std::views::join(std::views::transform(_battle.rules().itemAreas, &MapItemArea::points));
            _landing = *std::ranges::min_element(points, {}, [wish](Vec2 point) { return point.distanceTo(wish); });
        }
        if (plane.flown() >= (_landing - plane.from).dot(course) - 300) _battle.jump(_self);
    }

    // Takes the nearest enemy in sight, and shoots a moment later.
    void look() {
        constexpr double Reaction = 0.4;
        const Contender* nearest = nullptr;
        for (const Contender& other : _battle.contenders()) {
            if (other.team == _self.team || !_battle.sees(_self, other)) continue;
            if (!nearest || _self.at().distanceTo(other.at()) < _self.at().distanceTo(nearest->at())) nearest = &other;
        }
        const int64_t id = nearest ? nearest->id() : 0;
        if (std::exchange(_enemyId, id) != id) _nextShot = std::max(_nextShot, Clock::now() + Reaction);
    }

    void shoot(const Contender& enemy) {
        constexpr float Error = 15 * Pi / 180;
        const BattleGun& gun = _battle.rules().gun(_self.weapon());
        const Vec2 way = enemy.at() - _self.at();
        if (Clock::now() < _nextShot || way.length() > gun.reach || _self.buff(BuffIds::Flashed)) return;
        if (gun.shots > 0 && _shots >= gun.shots) {
            _shots = 0;
            _nextShot = Clock::now() + gun.reload;
            return;
        }
        ++_shots;
        _nextShot = Clock::now() + std::max(0.1f, gun.interval);
        _battle.noteShot(_self);
        _bullets.fire(_self, way.angle() + _chance.real(-Error, Error));
    }

    void circle(const Contender& enemy) {
        if (Clock::now() > _turnsAt) {
            _turnsAt = Clock::now() + _chance.real(0.6f, 2);
            _turn = _chance.between(-1, 1);
        }
        const float distance = _battle.rules().gun(_self.weapon()).reach * 0.6f;
        const Vec2 outwards = (_self.at() - enemy.at()).normalized();
        const Vec2 goal = enemy.at() + outwards.rotated(0.5f * _turn) * distance;
        const Vec2 next = _self.at() + (goal - _self.at()).normalized() * 20;
        if (goal.distanceTo(_self.at()) > 30 && _battle.floor().canWalk(_self.at(), next)) step(goal);
    }

    bool fleeGas() {
        const Gas& gas = _battle.gas();
        if (gas.step() < 0 || gas.safe().center.distanceTo(_self.at()) < gas.safe().radius * 0.9f) return false;
        const Vec2 inwards = (_self.at() - gas.safe().center).normalized() * (gas.safe().radius * 0.7f);
        walk(_battle.floor().spotNear(gas.safe().center + inwards));
        return true;
    }

    bool help() {
        Contender* partner = _battle.partnerOf(_self);
        if (!partner || !partner->isDown()) return false;
        if (partner->at().distanceTo(_self.at()) > 100)
            walk(partner->at());
        else if (!partner->helper)
            _battle.treat(_self, *partner, true);
        return true;
    }

    bool loot() {
        constexpr double Patience = 12;
        const FieldItem* wanted = _battle.item(_wantedKey);
        if (!wanted || !isWanted(*wanted) || Clock::now() > _givesUpAt) {
            if (wanted) _givenUp.insert(_wantedKey);
            wanted = nullptr;
            for (const auto& [key, item] : _battle.items()) {
                if (!isWanted(item) || _givenUp.contains(key)) continue;
                if (!wanted || _self.at().distanceTo(item.at) < _self.at().distanceTo(wanted->at)) wanted = &item;
            }
            if (!wanted) return false;
            _wantedKey = wanted->key;
            _givesUpAt = Clock::now() + Patience;
        }
        if (_self.at().distanceTo(wanted->at) > 30)
            walk(wanted->at);
        else
            _battle.pickUp(_self, _wantedKey);
        return true;
    }

    bool isWanted(const FieldItem& item) const {
        constexpr float Sight = 1500;
        namespace Types = BattleGameDefined::ItemTypes;
        const int type = _battle.rules().thing(item.id).type;
        if (type == Types::Box || type == Types::AirBox || _self.at().distanceTo(item.at) > Sight) return false;
        if (_battle.gas().step() >= 0 && !_battle.gas().safe().holds(item.at)) return false;
        return type == Types::Gun ? _self.gun == 0 : Battle::wants(_self, item.id);
    }

    void walk(Vec2 goal) {
        if (_way.empty() || _way.back().distanceTo(goal) > 60) _way = _battle.floor().wayTo(goal, _self.at());
        while (!_way.empty() && _self.at().distanceTo(_way.front()) < 1) _way.erase(_way.begin());
        if (!_way.empty()) step(_way.front());
    }

    void step(Vec2 point) {
        const float stretch = _self.speed() * Tick, left = _self.at().distanceTo(point);
        if (left > 0) _battle.stepTo(_self, left <= stretch ? point : lerp(_self.at(), point, stretch / left));
    }

    Battle& _battle;
    Contender& _self;
    Bullets& _bullets;
    Chance _chance;
    Vec2 _landing;
    std::vector<Vec2> _way;
    int64_t _enemyId = 0;
    double _nextShot = 0;
    int _shots = 0;
    int _turn = 1;
    double _turnsAt = 0;
    int _wantedKey = 0;
    double _givesUpAt = 0;
    std::set<int> _givenUp;
};

// One battle, and what is counted in it.
class Match : BattleObserver {
public:
    Match(uint32_t seed, int battlesBefore, bool inPairs, bool isOlder, float aim)
        : _battle(isOlder ? island().rules : battleRules(),
                  {.seed = seed,
                   .inPairs = inPairs,
                   .size = inPairs ? 8 : 10,
                   .aim = aim,
                   .placed = isOlder ? std::optional(island().placedItems(seed)) : std::nullopt},
                  *this),
          _bullets(_battle),
          _self(_battle.enter({.id = Person, .isRival = false, .battles = battlesBefore}, 0)),
          _player(_battle, _self, _bullets, seed) {
        _battle.beginCountdown();
        for (double spent = 0; _battle.phase() != Battle::Phase::Over && spent < 600; spent += Tick) {
            for (int frame = 0; frame < FramesPerTick; ++frame) {
                Clock::advance(Frame);
                _bullets.fly();
            }
            if (_battle.phase() == Battle::Phase::Fighting) _player.play();
            _battle.tick();
            watch();
        }
    }

    void addTo(std::map<std::string, double>& sums) const {
        const Contender* partner = _battle.partnerOf(_self);
        const double rivals = _battle.contenders().size() - 1;
        sums["won"] += _self.rank == 1;
        sums["seconds"] += Clock::now() - _battle.plane().leftAt;
        sums["deaths"] += _lastDeath - _firstDeath;
        sums["gas"] += _gasDeaths;
        sums["armed"] += _unarmed / rivals;
        sums["takes"] += _takes / rivals;
        sums["holds"] += _takes ? _held / _takes : 0;
        if (!partner) return;
        sums["share"] += _partnersDamage;
        sums["damage"] += _partnersDamage + _self.damageDealt;
        sums["unarmed"] += _partnerUnarmed;
    }
    int hunters() const { return _hunters; }

private:
    static const Battlefield& island() { return Battlefield::of(Battlefield::Island); }
    void fired(const Contender& who, float radian) override { _bullets.fire(who, radian); }
    void died(const Contender&, const Death& death) override {
        constexpr int Gas = 6001;
        if (!std::exchange(_hasDeaths, true)) _firstDeath = Clock::now();
        _lastDeath = Clock::now();
        _gasDeaths += death.weapon == Gas;
    }

    void watch() {
        _hunters = std::max(_hunters, _battle.huntersOf(_self));
        const Contender* partner = _battle.partnerOf(_self);
        for (const Contender& who : _battle.contenders()) {
            if (!who.who.isRival || !who.stands()) continue;
            if (!who.gun) _unarmed += Tick;
            if (&who == partner && _self.isAlive()) _partnersDamage = who.damageDealt;
            if (!who.gun && &who == partner) _partnerUnarmed += Tick;
            const int64_t enemy = _battle.enemyOf(who);
            if (std::exchange(_enemies[who.id()], enemy) != enemy && enemy) ++_takes;
            if (enemy) _held += Tick;
        }
    }

    mutable Battle _battle;
    Bullets _bullets;
    Contender& _self;
    MiddlingPlayer _player;
    std::map<int64_t, int64_t> _enemies;
    bool _hasDeaths = false;
    double _firstDeath = 0, _lastDeath = 0;
    int _gasDeaths = 0, _hunters = 0, _takes = 0, _partnersDamage = 0;
    double _held = 0, _unarmed = 0, _partnerUnarmed = 0;
};

void MiddlingPlayerInBattle(benchmark::State& state) {
    Log::setLevel(Log::Level::Error);
    Clock::setManual(1000);
    uint32_t seed = 0;
    int hunters = 0;
    std::map<std::string, double> sums;
    for ([[maybe_unused]] auto round : state) {
        const Match match(++seed, state.range(0), state.range(1), state.range(2), state.range(3) / 100.f);
        match.addTo(sums);
        hunters = std::max(hunters, match.hunters());
    }
    if (const double damage = std::exchange(sums["damage"], 0)) sums["share"] *= seed / damage;
    sums.erase("damage");
    for (const auto& [name, sum] : sums) state.counters[name] = sum / seed;
    state.counters["hunters"] = hunters;
}
BENCHMARK(MiddlingPlayerInBattle)
    ->ArgNames({"before", "paired", "older", "aim"})
    ->ArgsProduct({{0, 4, 19}, {0, 1}, {0}, {100}})
    ->Args({19, 0, 0, 50})
    ->Args({19, 0, 0, 200})
    ->Args({0, 0, 1, 100})
    ->Args({19, 0, 1, 100})
    ->Iterations(400)
    ->Unit(benchmark::kMillisecond);

} // namespace
