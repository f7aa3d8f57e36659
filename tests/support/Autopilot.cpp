#include "tests/support/Autopilot.h"

#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "engine/Clock.h"
#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/map/dynamic/MapDoorPrefab.h"
#include "game/prefab/map/dynamic/MapOverDoorPrefab.h"
#include "server/rules/Hub.h"
#include "server/rules/Matches.h"
#include "tests/support/Driver.h"
#include "tests/support/LocalGame.h"

using namespace server;

namespace {

constexpr int FramesPerThought = 2;
constexpr float Near = 14;
// Seconds without a hit.
constexpr double Fruitless = 3;
constexpr int AttackFinger = 7, WalkFinger = 8;

// The distance from which the gun surely reaches its target.
float distanceFor(int gun) {
    constexpr int Dryer = 10021;
    constexpr int Glove = 10022;
    return gun == Dryer || gun == Glove ? 190 : 330;
}

// A point of the map, at the height of a chest.
Vec2 onScreen(Vec2 feet) {
    const Vec2 chest = feet + Vec2{0, 40};
    if (const classic::Player* player = GameManager::getControlPlayer()) return player->parent()->toWorld(chest);
    const auto& slots = G_GameDefined::slots();
    return slots.RootPoint + chest * slots.Scale;
}

} // namespace

std::optional<Vec2> Autopilot::position() {
    if (const classic::Player* player = GameManager::getControlPlayer()) return player->Movement().CurrPos();
    Entity* hero = EntityManager::GetBrawlerEntity();
    const auto* point = hero ? hero->Get<component::Point>() : nullptr;
    return point ? std::optional(point->Get()) : std::nullopt;
}

Run* Autopilot::run() {
    const Player* player = _game.player();
    return player ? player->world.matches().runOf(*player) : nullptr;
}

Battle* Autopilot::battle() {
    const Player* player = _game.player();
    auto* room = player ? dynamic_cast<BattleHost*>(player->world.matches().matchOf(*player)) : nullptr;
    return room ? &room->battle() : nullptr;
}

bool Autopilot::walkTo(Vec2 goal, float seconds, const Rect& area) {
    constexpr int Stopped = 10;
    const Floor floor = run() ? run()->floor() : battle() ? battle()->floor() : Floor(tables().hub, Hub::Entrance);
    if (!floor.canStand(goal)) goal = floor.spotNear(goal);
    return repeat(seconds, [&] {
        if (area != Rect{} && isInBattle()) return true;
        const auto at = position();
        if (at) steer(floor, *at, goal);
        return at && (at->distanceTo(goal) < Near || (_caught > Stopped && area.contains(*at)));
    });
}

bool Autopilot::stands() { return run() && run()->fighter(_game.player()->id())->hp > 0; }

std::optional<Autopilot::Room> Autopilot::room() {
    if (_game.process()) return roomInSight();
    if (!run()) return std::nullopt;
    const Run::Fighter& self = *run()->fighter(_game.player()->id());
    Room room{.floor = &run()->floor(),
              .level = run()->level(),
              .stands = self.hp > 0,
              .isBegun = !run()->monsters().empty(),
              .isClear = run()->isClear(),
              .gun = self.gun,
              .hits = self.damageDealt};
    for (const Monster& monster : run()->monsters()) {
        if (monster.isAlive()) room.monsters.push_back(monster.position());
    }
    return room;
}

bool Autopilot::fight(float seconds) {
    std::optional<Room> now;
    const bool isOver = repeat(seconds, [&] {
        now = room();
        if (!now || !now->stands || now->isClear) return true;
        if (const auto at = position()) fightOn(*now, *at);
        return false;
    });
    return isOver && now && now->stands;
}

void Autopilot::fightOn(const Room& room, Vec2 at) {
    const Floor& floor = *room.floor;
    std::optional<Vec2> enemy;
    for (const Vec2 monster : room.monsters) {
        if (!enemy || at.distanceTo(monster) < at.distanceTo(*enemy)) enemy = monster;
    }
    if (std::exchange(_hits, room.hits) != room.hits || !enemy) _lastHitAt = Clock::now();
    const float distance = distanceFor(room.gun);
    const bool inSight = enemy && at.distanceTo(*enemy) < 1.3f * distance && floor.canShoot(at, *enemy);
    setAttack(inSight, enemy.value_or(Vec2{}));
    if (!enemy) return steer(floor, at, room.isBegun ? at : floor.spotNear(floor.door() - Vec2{0, 500}));
    if (!inSight) return steer(floor, at, *enemy);
    // Shots at a tall enemy rise, and may end in something that seemed out of their way: try from each side.
    if (const int tries = (Clock::now() - _lastHitAt) / Fruitless; tries > 0)
        return steer(floor, at, floor.spotNear(*enemy + Vec2{0, -150}.rotated((tries - 1) * Pi / 2)));

    const Vec2 ahead = *enemy + (at - *enemy).normalized().rotated(0.4f * _turn) * distance;
    const Vec2 step = at + (ahead - at).normalized() * 50;
    const bool open = floor.canWalk(at, step) && floor.canShoot(step, *enemy);
    if (!open) _turn = -_turn;
    steer(floor, at, open ? step : at);
}

bool Autopilot::goThroughDoor(Door kind, float seconds) {
    const auto left = room();
    if (!left) return false;
    return repeat(seconds, [&] {
        const auto now = room();
        if (!now || now->level != left->level) return true;
        const auto at = position();
        const RoomDoor* door = _driver.findOfType<MapDoorPrefab>();
        if (kind == Door::End) door = _driver.findOfType<MapOverDoorPrefab>();
        if (!at || !door) return false;
        const Vec2 threshold = now->floor->spotNear(door->Data().bodys.at(0).center());
        // The sill lies closer to the wall than any planned way comes.
        const bool before = std::abs(at->x - threshold.x) < Near && at->y > threshold.y - Near;
        steer(*now->floor, *at, before ? *at : threshold);
        if (before) setKey(Key::W, true);
        return false;
    });
}

bool Autopilot::repeat(float seconds, const std::function<bool()>& step) {
    bool done = false;
    for (float spent = 0; spent < seconds && !(done = step()); spent += FramesPerThought * _driver.frameTime())
        _driver.frames(FramesPerThought);
    for (const Key key : std::set(_down)) setKey(key, false);
    setAttack(false);
    _driver.frames();
    return done;
}

void Autopilot::steer(const Floor& floor, Vec2 at, Vec2 goal) {
    constexpr float Sideways = 0.38f;
    // The hero gets closer to a wall than a planned way does.
    const Vec2 from = floor.canStand(at) ? at : floor.spotNear(at);
    Vec2 way = at == goal ? Vec2{} : (floor.stepTowards(from, goal, 100) - at).normalized();
    // With eight directions the hero can't follow every line around a corner: if he is caught there, he turns aside,
    // further each time.
    _caught = at != goal && at.distanceTo(_caughtAt) < Near ? _caught + 1 : 0;
    if (_caught == 0) _caughtAt = at;
    if (_caught > 6) way = way.rotated(toRadians(_caught / 4 % 2 ? 1 : -1) * std::min(_caught * 6, 110));
    setKey(Key::D, way.x > Sideways);
    setKey(Key::A, way.x < -Sideways);
    setKey(Key::W, way.y > Sideways);
    setKey(Key::S, way.y < -Sideways);
}

// Attacks with a finger on the stick, so that the gun finds its target by itself, or with the mouse on the target.
void Autopilot::setAttack(bool held, Vec2 target) {
    const Node* stick = _driver.find("attackStick");
    const int hand = _driver.hasMouse() ? Input::MouseId : AttackFinger;
    const Vec2 at = _driver.hasMouse() ? onScreen(target) : stick ? stick->worldBox().center() : Vec2{};
    if (_attackTouch && (!held || hand != *_attackTouch)) Input::touchEnded(*std::exchange(_attackTouch, {}), at);
    if (!held || !stick) return;
    if (_attackTouch) return Input::touchMoved(hand, at);
    _attackTouch = hand;
    Input::touchBegan(hand, at);
}

void Autopilot::setKey(Key key, bool down) {
    if (!(down ? _down.insert(key).second : _down.erase(key) > 0)) return;
    _usesStick ? pushStick() : Input::keyChanged({.key = key, .pressed = down});
}

void Autopilot::pushStick() {
    constexpr Vec2 Home{200, 160};
    const auto axis = [this](Key low, Key high) { return 100.f * (_down.count(high) - 1.f * _down.count(low)); };
    const Vec2 push{axis(Key::A, Key::D), axis(Key::S, Key::W)};
    const bool isPushing = push != Vec2{};
    if (std::exchange(_isPushing, isPushing) != isPushing)
        (isPushing ? Input::touchBegan : Input::touchEnded)(WalkFinger, Home);
    Input::touchMoved(WalkFinger, Home + push);
}
