#include "server/battle/Rival.h"

#include <tuple>
#include <utility>

#include "engine/Clock.h"
#include "server/battle/Battle.h"

namespace server {
namespace {

namespace Types = BattleGameDefined::ItemTypes;

// Seconds between two thoughts. In that time a rival walks one stretch of its way.
constexpr double Stride = 0.25;
constexpr float PickUpDistance = 30;
// The farthest that a rival goes from its partner.
constexpr float Company = 420;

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

const Rival::Deed Rival::Deeds[] = {
    {&Rival::seesEnemy, &Rival::fight, 60},
    {&Rival::isLateForGas, &Rival::leaveGas, 20},
    {&Rival::isPartnerDown, &Rival::helpPartner, 20},
    {&Rival::isOutgunned, &Rival::withdraw, 2},
    {&Rival::remembersEnemy, &Rival::chase, 10},
    {&Rival::isBesideNewcomer, &Rival::withdraw, 3},
    {&Rival::findsGun, &Rival::fetch, 14},
    {&Rival::hasLostPartner, &Rival::rejoin, 10},
    {&Rival::dressesWound, &Rival::isHealing, 5},
    {&Rival::rests, &Rival::rests, 5},
    {&Rival::findsThing, &Rival::fetch, 14},
    {&Rival::wantsToRoam, &Rival::roam, 20},
};

void Rival::play() {
    if (_self.isDown()) return crawl();
    look();
    if (_self.who.isMonster) return seesEnemy() ? void(fight()) : hunt();
    if (!seesEnemy()) refill();
    for (const Deed& deed : Deeds) {
        const bool isDecided = _decision == &deed && Clock::now() < _holdsUntil;
        if (!isDecided) {
            if (!(this->*deed.begins)()) continue;
            _decision = &deed;
            _holdsUntil = Clock::now() + deed.seconds;
        }
        if ((this->*deed.goesOn)()) return;
        _decision = nullptr;
    }
}

// Crawls to the partner, who may help.
void Rival::crawl() {
    const Contender* partner = _battle.partnerOf(_self);
    if (_battle.chance().happens(0.08f)) _battle.callForHelp(_self);
    if (partner && !_self.helper) goTo(partner->at());
}

// Goes after the nearest enemy, seen or not.
void Rival::hunt() {
    const Contender* prey = nullptr;
    for (const Contender& other : _battle.contenders()) {
        if (other.team == _self.team || !other.stands()) continue;
        if (!prey || _self.at().distanceTo(other.at()) < _self.at().distanceTo(prey->at())) prey = &other;
    }
    if (prey) goTo(prey->at());
}

// Whether a newcomer has just landed near: the rival then goes away from there.
bool Rival::isBesideNewcomer() {
    constexpr float Room = 700;
    for (const Contender& other : _battle.contenders()) {
        const Vec2 away = _self.at() - other.at();
        if (other.team == _self.team || !isSpared(other) || away.length() > Room) continue;
        const Vec2 course = away == Vec2{} ? Vec2{1, 0} : away.normalized();
        _goal = _battle.floor().spotNear(other.at() + course * (Room + 200));
        return true;
    }
    return false;
}

bool Rival::withdraw() {
    goTo(_goal);
    return !_way.empty();
}

bool Rival::isLateForGas() {
    constexpr double Margin = 6;
    const Gas& gas = _battle.gas();
    const Vec2 at = _self.at();
    if (gas.step() < 0 || gas.safe().holds(at)) return false;
    const float way = at.distanceTo(gas.safe().center) - gas.safe().radius;
    // Walls make every way longer.
    if (!gas.isMoving() && gas.edge().holds(at) && gas.timeLeft() > 1.4 * way / _self.speed() + Margin) return false;
    _goal = shelter();
    return true;
}

bool Rival::leaveGas() {
    const Gas::Circle& safe = _battle.gas().safe();
    goTo(_goal);
    return !_way.empty() && safe.center.distanceTo(_self.at()) > 0.85f * safe.radius;
}

Vec2 Rival::shelter() const {
    const Gas::Circle& safe = _battle.gas().safe();
    const Vec2 inwards = (_self.at() - safe.center).normalized();
    return _battle.floor().spotNear(safe.center + inwards * (safe.radius * 0.7f));
}

bool Rival::isPartnerDown() {
    const Contender* partner = _battle.partnerOf(_self);
    return partner && partner->isDown();
}

bool Rival::helpPartner() {
    constexpr float Reach = 60;
    Contender* partner = _battle.partnerOf(_self);
    if (!isPartnerDown()) return false;
    if (_self.at().distanceTo(partner->at()) > Reach)
        goTo(partner->at());
    else if (!partner->helper)
        _battle.treat(_self, *partner, true);
    return true;
}

// The partner that this rival stays with: a person, or the pair's leader.
const Contender* Rival::followed() const {
    const Contender* partner = _battle.partnerOf(_self);
    if (!partner || !partner->stands() || (_battle.leads(_self) && partner->who.isRival)) return nullptr;
    return partner;
}

bool Rival::hasLostPartner() {
    const Contender* partner = followed();
    return partner && _self.at().distanceTo(partner->at()) > Company;
}

bool Rival::rejoin() {
    const Contender* partner = followed();
    if (!partner || _self.at().distanceTo(partner->at()) < Company / 2) return false;
    goTo(partner->at());
    return true;
}

bool Rival::dressesWound() {
    if (_self.hp * 10 <= _self.maxHp * 6) _battle.useBandage(_self);
    return isHealing();
}

bool Rival::isHealing() { return _self.healing > 0; }

// How much the rival wants this item; 0 is not at all.
double Rival::worthOf(int itemId) const {
    const MapItemData& item = _battle.rules().thing(itemId);
    if (item.type == Types::AirBox) return 3;
    if (item.type == Types::Box) return 1.2;
    if (!Battle::wants(_self, itemId)) return 0;
    if (item.type != Types::Gun) return item.type == Types::Prop ? 0.6 : 1;
    if (!_self.gun) return 4;
    return _battle.rules().thing(_self.gun).level < item.level ? 1.5 : 0;
}

bool Rival::findsGun() { return !_self.gun && choose(true); }

bool Rival::findsThing() { return choose(false); }

bool Rival::choose(bool onlyGuns) {
    constexpr float Sight = 1300;
    const Gas& gas = _battle.gas();
    const Contender* partner = onlyGuns ? nullptr : followed();
    double best = 0;
    for (const auto& [key, item] : _battle.items()) {
        const float distance = _self.at().distanceTo(item.at);
        if (distance > Sight || (gas.step() >= 0 && !gas.safe().holds(item.at))) continue;
        if (onlyGuns && _battle.rules().thing(item.id).type != Types::Gun) continue;
        if (partner && partner->at().distanceTo(item.at) > Company) continue;
        const double pull = worthOf(item.id) / (150 + distance);
        if (pull > best) std::tie(best, _wantedKey) = std::pair(pull, key);
    }
    return best > 0;
}

bool Rival::fetch() {
    const FieldItem* wanted = _battle.item(_wantedKey);
    if (!wanted || worthOf(wanted->id) == 0) return false;
    const int type = _battle.rules().thing(wanted->id).type;
    if (_self.at().distanceTo(wanted->at) > PickUpDistance) {
        goTo(wanted->at);
    } else if (type == Types::Box || type == Types::AirBox) {
        _self.openedBox == _wantedKey ? _battle.open(_self, _wantedKey) : _battle.beginOpening(_self, _wantedKey);
    } else {
        _battle.pickUp(_self, _wantedKey);
        _restsUntil = Clock::now() + _battle.chance().real(0.5f, 2);
    }
    return true;
}

bool Rival::rests() { return Clock::now() < _restsUntil; }

// Early in the battle the rival roams the safe ground; later it may go where a shot was heard.
bool Rival::wantsToRoam() {
    const Gas& gas = _battle.gas();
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
    _goal = _battle.floor().spotNear(hunts ? noisy->at() : somewhere);
    return true;
}

bool Rival::roam() {
    goTo(_goal);
    if (_way.empty()) _restsUntil = Clock::now() + _battle.chance().real(1, 5);
    return !_way.empty();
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
