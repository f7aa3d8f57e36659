// Walks and fights with the real client, by its keys or its stick. It finds its way on the server's map and sees the
// monsters where the server has them. Where the server is out of reach it plays by what the client shows.
#pragma once

#include <set>
#include <string_view>

#include "engine/Input.h"
#include "game/prefab/map/info/Floor.h"

class Driver;
class LocalGame;

namespace server {
class Battle;
class Run;
struct Contender;
} // namespace server

class Autopilot {
public:
    enum class Door { Onward, End };

    Autopilot(Driver& driver, LocalGame& game) : _driver(driver), _game(game) {}

    // From now on it walks as on a phone, or again by keys.
    void useStick(bool uses) { _usesStick = uses; }
    // Where the own hero stands; nothing when there is none.
    static std::optional<Vec2> position();
    // Null outside a run, and outside a battle.
    server::Run* run();
    server::Battle* battle();
    // The own hero in the battle.
    server::Contender* contender();

    // The client is in a run, or in a battle; the server too, if it is within reach.
    bool isInRun() { return room().has_value(); }
    bool isInBattle();
    // The own hero is in a run, and on his feet.
    bool stands();

    // Each answers whether it got there in time, and lets go of every key.

    // In the hub or in a room. Who is stopped on the way has arrived if he stands in `area`, or
    // in the battle that began there.
    bool walkTo(Vec2 goal, float seconds = 20, const Rect& area = {});
    // Until the room is cleared, or at most that long. False also when the hero falls.
    bool fight(float seconds = 120);
    // Into the room's door, until the server has moved on or ended the run.
    bool goThroughDoor(Door kind = Door::Onward, float seconds = 30);

    // AutopilotBattle.cpp: out of the plane, once its doors are open, and down to the ground.
    bool jump(float seconds = 45);
    // Until the hero carries that many things more.
    bool loot(int count, float seconds = 60);
    // Into the next safe circle.
    bool fleeGas(float seconds = 60);
    // With all that belongs to it, until the hero has won; false also when it dies, or when it is to stop.
    bool fightBattle(
        float seconds = 400, const std::function<bool()>& stop = [] { return false; });

private:
    // What it goes by in a dungeon.
    struct Room {
        const Floor* floor;
        int level;
        bool stands;  // the own hero
        bool isBegun; // monsters have come
        bool isClear;
        int gun;
        // Those alive.
        std::vector<Vec2> monsters;
        // Any number that changes with each hit.
        int64_t hits;
    };

    // Runs `step` every few frames until it answers true.
    bool repeat(float seconds, const std::function<bool()>& step);
    std::optional<Room> room();
    void fightOn(const Room& room, Vec2 at);
    // AutopilotSight.cpp: without the server.
    std::optional<Room> roomInSight();
    static bool hasLandedInSight();
    void stepInBattleInSight(Vec2 at);
    void steer(const Floor& floor, Vec2 at, Vec2 goal);
    // Each answers whether there was something to do.
    bool stepToLoot(server::Battle& battle, server::Contender& self, Vec2 at);
    bool stepFromGas(server::Battle& battle, Vec2 at);
    bool stepInFight(server::Battle& battle, server::Contender& self, Vec2 at);
    void tapIfShown(std::string_view what);
    void setAttack(bool held, Vec2 target = {});
    void setKey(Key key, bool down);
    // To where the keys that it would hold lead.
    void pushStick();

    Driver& _driver;
    LocalGame& _game;
    std::set<Key> _down;
    bool _usesStick = false, _isPushing = false;
    std::optional<int> _attackTouch;
    // Which way it circles its enemy: 1 or -1.
    float _turn = 1;
    // For how many thoughts it has not got away from there.
    int _caught = 0;
    Vec2 _caughtAt;
    int64_t _hits = 0;
    double _lastHitAt = 0;
    // The room that it sees.
    const MapLayout* _seenLayout = nullptr;
    std::optional<Floor> _seenFloor;
    // In a battle: what it walks to, and since when.
    int _wantedKey = 0;
    double _wantedSince = 0;
    std::set<int> _givenUp;
};
