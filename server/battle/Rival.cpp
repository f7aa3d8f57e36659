#include "server/battle/Rival.h"

#include <tuple>
#include <utility>

#include "engine/Clock.h"
#include "server/battle/Battle.h"

namespace server {
namespace {

namespace Types = BattleGameDefined::ItemTypes;

// Seconds that a stretch of its way takes: so often it thinks.
constexpr double Stride = 0.25;
constexpr float PickUpDistance = 30;

} // namespace

Rival::Rival(Battle& battle, Contender& self)
    : _battle(battle), _self(self), _skill(battle.options().aim * battle.chance().real(0.75f, 1.2f)) {}

void Rival::think() {
    if (_self.stands()) shoot();
    if (!_self.isAlive() || Clock::now() < _nextThought) return;
    _nextThought = Clock::now() + Stride;
    switch (_self.place) {
        case Contender::Place::WaitingArea:
            return stroll();
        case Contender::Place::Plane:
            return ride();
        case Contender::Place::Parachute:
            return glide();
        case Contender::Place::Ground:
            return play();
    }
}

void Rival::stroll() {
    if (!_way.empty())
        goTo(_way.back());
    else if (_battle.chance().happens(0.1f))
        goTo(_battle.chance().pick(_battle.floor().spots()));
}

void Rival::ride() {
    constexpr float Lead = 300;
    const Battle::Plane& plane = _battle.plane();
    if (_landing == Vec2{}) _landing = chooseLanding();
    _way.clear();
    if (!_battle.leads(_self) && _self.followsLeader) return;
    const float abreast = (_landing - plane.from).dot((plane.to - plane.from).normalized());
    if (plane.flown() >= abreast - Lead) _battle.jump(_self);
}

// Near the plane's route, and away from where the others mean to land.
Vec2 Rival::chooseLanding() {
    constexpr int Tries = 24;
    constexpr float Reach = 1100;
    const Battle::Plane& plane = _battle.plane();
    const Vec2 course = (plane.to - plane.from).normalized();
    Vec2 best = _battle.floor().spotNear((plane.from + plane.to) / 2);
    float bestRoom = -1;
    for (int i = 0; i < Tries; ++i) {
        const Vec2 point = _battle.chance().pick(_battle.chance().pick(_battle.rules().itemAreas).points);
        const float abreast = (point - plane.from).dot(course);
        if (std::abs((point - plane.from).cross(course)) > Reach || abreast < _battle.rules().flight.doorsOpen)
            continue;
        float room = 3000;
        for (const Vec2 taken : _battle.landings()) room = std::min(room, taken.distanceTo(point));
        if (room <= bestRoom) continue;
        bestRoom = room;
        best = point;
    }
    _battle.landings().push_back(best);
    return best;
}

void Rival::glide() {
    const Contender* partner = _battle.partnerOf(_self);
    const bool follows = partner && !_battle.leads(_self) && _self.followsLeader;
    const Vec2 goal = follows ? partner->at() + Vec2{120, 0} : _landing;
    if (_self.at().distanceTo(goal) > 1) stepTo(goal);
}

void Rival::play() {
    if (_self.isDown()) {
        const Contender* partner = _battle.partnerOf(_self);
        if (_battle.chance().happens(0.08f)) _battle.callForHelp(_self);
        return partner && !_self.helper ? goTo(partner->at()) : void();
    }
    Contender* enemy = chooseEnemy();
    if (enemy) return fight(*enemy);
    if (_self.who.isMonster) return hunt();
    refill();
    if (makeRoom()) return;
    if (fleeGas() || tendPartner() || tendSelf() || loot()) return;
    roam();
}

// After whoever is nearest, seen or not.
void Rival::hunt() {
    const Contender* prey = nullptr;
    for (const Contender& other : _battle.contenders()) {
        if (other.team == _self.team || !other.stands()) continue;
        if (!prey || _self.at().distanceTo(other.at()) < _self.at().distanceTo(prey->at())) prey = &other;
    }
    if (prey) goTo(prey->at());
}

// Newcomers find nobody beside the place where they land.
bool Rival::makeRoom() {
    constexpr float Room = 700;
    for (const Contender& other : _battle.contenders()) {
        const Vec2 away = _self.at() - other.at();
        if (other.team == _self.team || !isSpared(other) || away.length() > Room) continue;
        goTo(_battle.floor().spotNear(other.at() + (away == Vec2{} ? Vec2{1, 0} : away.normalized()) * (Room + 200)));
        return true;
    }
    return false;
}

bool Rival::fleeGas() {
    constexpr double Margin = 6;
    const Gas& gas = _battle.gas();
    const Vec2 at = _self.at();
    if (gas.step() < 0 || gas.safe().holds(at)) return false;
    const float way = at.distanceTo(gas.safe().center) - gas.safe().radius;
    // Walls make every way longer.
    if (!gas.isMoving() && gas.edge().holds(at) && gas.timeLeft() > 1.4 * way / _self.speed() + Margin) return false;
    const Vec2 inwards = (at - gas.safe().center).normalized();
    goTo(_battle.floor().spotNear(gas.safe().center + inwards * (gas.safe().radius * 0.7f)));
    return true;
}

bool Rival::tendPartner() {
    constexpr float Company = 420;
    Contender* partner = _battle.partnerOf(_self);
    if (!partner || !partner->isAlive() || partner->place != Contender::Place::Ground) return false;
    const float distance = _self.at().distanceTo(partner->at());
    if (partner->isDown()) {
        if (distance > 60)
            goTo(partner->at());
        else if (!partner->helper)
            _battle.treat(_self, *partner, true);
        return true;
    }
    // A person is followed closely, and so is whoever leads.
    if ((_battle.leads(_self) && partner->who.isRival) || distance < Company) return false;
    goTo(partner->at());
    return true;
}

bool Rival::tendSelf() {
    if (_self.healing > 0) return true;
    if (_self.hp * 10 > _self.maxHp * 6 || _self.bandages == 0) return false;
    _battle.useBandage(_self);
    return true;
}

// How much it would like to have that: 0, not at all.
double Rival::worthOf(int itemId) const {
    const MapItemData& item = _battle.rules().thing(itemId);
    if (item.type == Types::AirBox) return 3;
    if (item.type == Types::Box) return 1.2;
    if (!Battle::wants(_self, itemId)) return 0;
    if (item.type != Types::Gun) return item.type == Types::Prop ? 0.6 : 1;
    if (!_self.gun) return 4;
    return _battle.rules().thing(_self.gun).level < item.level ? 1.5 : 0;
}

bool Rival::loot() {
    constexpr float Sight = 1300;
    constexpr double Persistence = 14;
    const double now = Clock::now();
    const FieldItem* wanted = _battle.item(_wantedKey);
    if (!wanted || now > _giveUpAt || worthOf(wanted->id) == 0) {
        if (now < _nextLook) return _way.empty();
        _nextLook = now + 1.5;
        _wantedKey = 0;
        double best = 0;
        for (const auto& [key, item] : _battle.items()) {
            const float distance = _self.at().distanceTo(item.at);
            if (distance > Sight || (_battle.gas().step() >= 0 && !_battle.gas().safe().holds(item.at))) continue;
            const double pull = worthOf(item.id) / (150 + distance);
            if (pull > best) std::tie(best, _wantedKey) = std::pair(pull, key);
        }
        wanted = _battle.item(_wantedKey);
        _giveUpAt = now + Persistence;
        if (!wanted) return false;
    }
    const int type = _battle.rules().thing(wanted->id).type;
    if (_self.at().distanceTo(wanted->at) > PickUpDistance)
        goTo(wanted->at);
    else if (type == Types::Box || type == Types::AirBox)
        openBox(_wantedKey);
    else {
        _battle.pickUp(_self, std::exchange(_wantedKey, 0));
        _nextLook = now + _battle.chance().real(0.5f, 2);
    }
    return true;
}

void Rival::openBox(int key) {
    if (_self.openedBox != key)
        _battle.beginOpening(_self, key);
    else
        _battle.open(_self, key);
}

// First about the safe ground, and later to where a shot was heard.
void Rival::roam() {
    const Gas& gas = _battle.gas();
    if (!_way.empty()) {
        goTo(_way.back());
        if (_way.empty()) _pausesUntil = Clock::now() + _battle.chance().real(1, 5);
        return;
    }
    if (Clock::now() < _pausesUntil) return;
    const Contender* noisy = nullptr;
    for (const Contender& other : _battle.contenders()) {
        if (other.team == _self.team || !other.isAlive() || other.place != Contender::Place::Ground) continue;
        if (!noisy || other.lastShotAt > noisy->lastShotAt) noisy = &other;
    }
    const bool hunts = _self.gun && noisy &&
                       _battle.chance().happens(gas.step() < 1   ? 0
                                                : gas.step() < 3 ? 0.3f
                                                                 : 0.7f);
    const Gas::Circle ground = gas.step() < 0 ? Gas::Circle{_self.at(), 900} : gas.safe();
    const Vec2 somewhere = ground.center + Vec2::fromAngle(_battle.chance().real(0, 2 * Pi)) *
                                               (ground.radius * _battle.chance().real(0, 0.9f));
    goTo(_battle.floor().spotNear(hunts ? noisy->at() : somewhere));
}

void Rival::goTo(Vec2 goal) {
    constexpr float Near = 60;
    const Vec2 at = _self.at();
    if (_way.empty() || _way.back().distanceTo(goal) > Near) _way = _battle.floor().wayTo(goal, at);
    while (!_way.empty() && at.distanceTo(_way.front()) < 1) _way.erase(_way.begin());
    if (!_way.empty()) stepTo(_way.front());
}

void Rival::stepTo(Vec2 point) {
    const Vec2 at = _self.at();
    const float stretch = _self.speed() * Stride;
    const float left = at.distanceTo(point);
    _battle.walkTo(_self, left <= stretch ? point : at + (point - at) * (stretch / left));
}

} // namespace server
