#include "server/battle/Battle.h"

#include <numeric>
#include <set>

#include "engine/Clock.h"
#include "game/tables/RoleIds.h"

namespace server {
namespace {

const std::vector<std::string> RivalNames{"Maple", "Otto",  "Juniper", "Barley", "Hazel", "Rufus", "Clover", "Milo",
                                          "Tansy", "Ferdi", "Olive",   "Jasper", "Poppy", "Bodie", "Wren",   "Felix"};
const std::vector<std::string> RivalTowns{"Millbrook", "Port Ember", "Oakridge", "Saltmarsh", "Highfield"};
// Seconds after which the countdown begins even if no client has reported its arrival.
constexpr double ArrivalPatience = 15;
// The first few players are there from the beginning, the others come one by one.
constexpr size_t FirstContenders = 4;
constexpr double RecruitPause = 0.6;
// Seconds in which a client may still be loading, and would miss a newcomer.
constexpr double LoadingTime = 4;

// The place where the last two players meet: not at the field's edge.
Vec2 drawEnd(const Rulebook& rules, Chance& chance) {
    Vec2 end;
    while (!rules.heart.contains(end)) end = chance.pick(rules.field.floor->spots());
    return end;
}

} // namespace

float Battle::Plane::flown() const { return std::min<float>(from.distanceTo(to), (Clock::now() - leftAt) * speed); }

Vec2 Battle::Plane::at() const { return from + (to - from).normalized() * flown(); }

Battle::Battle(const Rulebook& rules, Options options, BattleObserver& observer)
    : _rules(rules),
      _options(std::move(options)),
      _observer(observer),
      _chance(_options.seed),
      _openedAt(Clock::now()),
      _names(RivalNames),
      _gas(rules.gas, drawEnd(rules, _chance), _options.gasPace, _chance),
      _bombing(_options.roomOfBombs) {
    _chance.shuffle(_names);
    _heroes.resize(HeroCount);
    std::iota(_heroes.begin(), _heroes.end(), 1);
    _chance.shuffle(_heroes);
}

const Floor& Battle::floor() const { return *(_phase == Phase::Waiting ? _rules.waitingArea : _rules.field).floor; }

Size Battle::mapSize() const { return (_phase == Phase::Waiting ? _rules.waitingArea : _rules.field).size; }

void Battle::tick() {
    if (_phase == Phase::Waiting) {
        if (!_startsAt && Clock::now() - _openedAt >= ArrivalPatience) beginCountdown();
        fillUp();
        if (_startsAt && Clock::now() >= *_startsAt) takeOff();
    }
    if (_phase == Phase::Over) return;
    for (Contender& who : _contenders) {
        if (who.place == Contender::Place::Plane && _plane.hasArrived()) jump(who);
        if (who.place == Contender::Place::Parachute && Clock::now() >= who.landsAt) land(who);
        tendTheFallen(who);
        workBuffs(who);
    }
    if (_phase == Phase::Fighting) workHazards();
    workProps();
    for (auto& [id, rival] : _rivals) rival.think();
}

Contender& Battle::enter(const Entrant& entrant, int team) {
    Contender& who = _contenders.emplace_back();
    who.rules = &_rules;
    who.who = entrant;
    who.gun = entrant.gun.id;
    who.team = team;
    who.standAt(_chance.pick(floor().spots()));
    if (entrant.isRival) _rivals.emplace(entrant.id, Rival(*this, who));
    _observer.joined(who);
    return who;
}

Contender& Battle::sendIn(const Entrant& monster, int team, Vec2 at, int hp) {
    Contender& who = _contenders.emplace_back();
    who.rules = &_rules;
    who.who = monster;
    who.team = team;
    who.gun = monster.gun.id;
    who.hp = who.maxHp = hp;
    who.place = Contender::Place::Ground;
    who.standAt(floor().spotNear(at));
    if (monster.isRival) _rivals.emplace(monster.id, Rival(*this, who));
    return who;
}

void Battle::placeTarget(Vec2 at, int hp) {
    constexpr int64_t FirstTarget = -5001;
    const int number = static_cast<int>(_contenders.size());
    const Entrant target{.id = FirstTarget - number, .name = fmt::format("Target {}", number), .isRival = false};
    _observer.joined(sendIn(target, _contenders.back().team + 1, at, hp));
}

void Battle::clearAway(int64_t id) {
    _rivals.erase(id);
    _contenders.remove_if([id](const Contender& who) { return who.id() == id && !who.isAlive(); });
}

void Battle::revive(Contender& who) {
    if (who.isAlive() || _phase != Phase::Fighting) return;
    who.hp = who.maxHp;
    who.buffs.clear();
    who.standAt(floor().spotNear(who.at()));
    _observer.rose(who);
}

// Dead players stay, since the others' results name them.
void Battle::leave(Contender& who) {
    if (!who.isAlive() || _phase == Phase::Over) return;
    for (PropUse& mine : _thrown) {
        if (mine.inReach.erase(who.id())) _observer.mineReaches(mine, who, false);
    }
    _observer.left(who);
    Contender* partner = partnerOf(who);
    _rivals.erase(who.id());
    _contenders.remove_if([&](const Contender& other) { return &other == &who; });
    // In a siege a helper takes the place: there, clients know partners by their ids.
    if (partner && _phase == Phase::Waiting && !_options.isSiege && !partner->who.isRival) partner->seats = 2;
    if (partner && partner->isDown()) {
        // With nobody left to help, a downed partner dies.
        hurt(*partner, partner->stay, {.kind = HealthChange::Drain});
    } else if (partner && !partner->isAlive() && !_options.isSiege) {
        // The place of a partner who died before is known only now.
        partner->rank = teamsLeft() + 1;
        _observer.ended(*partner, true);
    }
    endIfDecided();
}

bool Battle::makeRoom(size_t people) {
    if (_phase != Phase::Waiting || (_startsAt && *_startsAt - Clock::now() < LoadingTime)) return false;
    const auto isPerson = [](const Contender& who) { return !who.who.isRival; };
    const size_t persons = std::count_if(_contenders.begin(), _contenders.end(), isPerson);
    if (persons + people > static_cast<size_t>(_options.size)) return false;
    while (seatsTaken() + static_cast<int>(people) > _options.size) {
        // The latest computer player that isn't a person's partner.
        const auto dismissed = std::find_if(_contenders.rbegin(), _contenders.rend(), [&](const Contender& who) {
            const Contender* partner = partnerOf(who);
            return !isPerson(who) && !(partner && isPerson(*partner));
        });
        if (dismissed == _contenders.rend()) return false;
        leave(*dismissed);
    }
    return true;
}

int Battle::freeTeam() const {
    int team = 0;
    while (std::any_of(_contenders.begin(), _contenders.end(), [&](const Contender& who) { return who.team == team; }))
        ++team;
    return team;
}

void Battle::beginCountdown() {
    if (_phase != Phase::Waiting || _startsAt) return;
    _startsAt = Clock::now() + _options.waitingTime;
    _nextRecruit = Clock::now() + LoadingTime;
    _observer.countdownBegan();
}

void Battle::fillUp() {
    const bool isLate = _startsAt && Clock::now() >= *_startsAt;
    while (seatsTaken() < _options.size) {
        const int team = teamWithRoom();
        const bool completes = std::any_of(_contenders.begin(), _contenders.end(),
                                           [team](const Contender& who) { return who.team == team; });
        const bool isDue = _startsAt && Clock::now() >= _nextRecruit;
        if (!completes && !isLate && !isDue && _contenders.size() >= FirstContenders) return;
        _nextRecruit = std::max(_nextRecruit, Clock::now()) + RecruitPause;
        recruit(team);
    }
}

int Battle::seatsTaken(std::optional<int> team) const {
    int taken = 0;
    for (const Contender& who : _contenders) taken += !team || who.team == *team ? who.seats : 0;
    return taken;
}

int Battle::teamWithRoom() const {
    const int places = _options.inPairs ? 2 : 1;
    int team = 0;
    while (seatsTaken(team) >= places) ++team;
    return team;
}

// Avoids the names of the other players, or nobody could tell which of the two has fallen.
std::string Battle::nameForRival() const {
    const auto isFree = [this](const std::string& name) {
        return std::ranges::none_of(_contenders, [&](const Contender& other) { return other.who.name == name; });
    };
    const auto free = std::ranges::find_if(_names, isFree);
    return free != _names.end() ? *free : _names.at(_recruits % _names.size());
}

void Battle::recruit(int team) {
    const int index = _recruits++;
    enter({.id = _options.firstRivalId - index,
           .name = nameForRival(),
           .heroId = _heroes.at(index % HeroCount),
           .sex = _chance.between(0, 1),
           .city = RivalTowns.at(index % RivalTowns.size()),
           .photo = std::to_string(_heroes.at(index % HeroCount)),
           .flag = _chance.between(8001, 8029),
           .parachute = _chance.between(6001, 6018)},
          team);
}

void Battle::takeOff() {
    _phase = Phase::Fighting;
    _startedWith = static_cast<int>(_contenders.size());
    // The plane flies past the middle, from edge to edge.
    const Vec2 course = Vec2::fromAngle(_chance.real(0, 2 * Pi));
    const Vec2 middle = _rules.field.size.center() + course.rotated(Pi / 2) * _chance.real(-700, 700);
    const float half = _rules.flight.halfRoute;
    _plane = {middle - course * half, middle + course * half, Clock::now(), _rules.flight.speed};
    for (Contender& who : _contenders) {
        who.place = Contender::Place::Plane;
        who.standAt(_plane.from);
        who.hp = who.maxHp = basicHp(who);
    }
    _gasBeginsAt = Clock::now() + 2 * half / _plane.speed + fallTime();
    _observer.tookOff();
    _options.placed ? layPlaced() : layLoot();
}

void Battle::follow(Contender& who, bool follows) {
    if (leads(who) || who.followsLeader == follows || _phase == Phase::Over) return;
    // Nobody can follow a leader who has jumped already.
    if (follows && partnerOf(who)->place != who.place) return;
    who.followsLeader = follows;
    _observer.followed(who);
}

void Battle::jump(Contender& who) {
    if (who.place != Contender::Place::Plane || _plane.flown() < _rules.flight.doorsOpen) return;
    who.place = Contender::Place::Parachute;
    who.standAt(_plane.at());
    who.landsAt = Clock::now() + fallTime();
    _observer.jumped(who);
    Contender* partner = partnerOf(who);
    if (partner && leads(who) && partner->followsLeader) jump(*partner);
}

void Battle::land(Contender& who) {
    const Vec2 at = floor().canStand(who.at()) ? who.at() : floor().spotNear(who.at());
    who.standAt(clearSpotNear(at));
    who.place = Contender::Place::Ground;
    _observer.landed(who);
    for (const int id : who.who.props) _observer.equipped(who, {.id = id, .number = ++who.props[id]});
    giveHeroBuff(who);
}

Vec2 Battle::clearSpotNear(Vec2 point) const {
    constexpr float Elbow = 80;
    const auto isClear = [this](Vec2 spot) {
        return std::ranges::none_of(_contenders, [spot](const Contender& who) {
            return who.place == Contender::Place::Ground && who.isAlive() && who.at().distanceTo(spot) < Elbow;
        });
    };
    if (isClear(point)) return point;
    std::optional<Vec2> nearest;
    for (const Vec2 spot : floor().spots()) {
        if ((!nearest || spot.distanceTo(point) < nearest->distanceTo(point)) && isClear(spot)) nearest = spot;
    }
    return nearest.value_or(point);
}

void Battle::stepTo(Contender& who, Vec2 to) {
    if (who.place == Contender::Place::Plane || !who.isAlive() || !Rect({}, mapSize()).contains(to)) return;
    who.walked += who.to.distanceTo(to);
    who.standAt(to);
    who.lastMovedAt = Clock::now();
    reveal(who);
    _observer.moved(who);
}

void Battle::walkTo(Contender& who, Vec2 to) {
    const Vec2 at = who.at();
    if (at == to || who.speed() <= 0) return;
    who.walked += at.distanceTo(to);
    who.from = at;
    who.to = to;
    who.leftAt = who.lastMovedAt = Clock::now();
    who.arrivesAt = who.leftAt + at.distanceTo(to) / who.speed();
    _observer.moved(who);
}

int Battle::teamsLeft() const {
    std::set<int> teams;
    for (const Contender& who : _contenders) {
        if (who.isAlive()) teams.insert(who.team);
    }
    return teams.size();
}

void Battle::endIfDecided() {
    if (_phase != Phase::Fighting || _options.isSiege || teamsLeft() > 1) return;
    _phase = Phase::Over;
    const auto winner =
        std::find_if(_contenders.begin(), _contenders.end(), [](const Contender& who) { return who.isAlive(); });
    if (winner == _contenders.end()) return;
    for (Contender& who : _contenders) {
        if (who.team != winner->team) continue;
        who.rank = 1;
        _observer.ended(who, true);
    }
}

Contender* Battle::contender(int64_t id) {
    for (Contender& who : _contenders) {
        if (who.id() == id) return &who;
    }
    return nullptr;
}

Contender* Battle::partnerOf(const Contender& who) {
    for (Contender& other : _contenders) {
        if (other.team == who.team && &other != &who) return &other;
    }
    return nullptr;
}

int64_t Battle::enemyOf(const Contender& rival) const {
    const auto mind = _rivals.find(rival.id());
    return mind == _rivals.end() ? 0 : mind->second.enemyId();
}

int Battle::huntersOf(const Contender& who) const {
    return std::count_if(_rivals.begin(), _rivals.end(),
                         [&](const auto& rival) { return rival.second.enemyId() == who.id(); });
}

bool Battle::leads(const Contender& who) const {
    return &*std::find_if(_contenders.begin(), _contenders.end(),
                          [&](const Contender& other) { return other.team == who.team; }) == &who;
}

} // namespace server
