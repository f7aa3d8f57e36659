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

    // From now on it walks with the stick, as on a phone, or again with the keys.
    void useStick(bool uses) { _usesStick = uses; }
    // Where the player's hero stands; nothing when there is none.
    static std::optional<Vec2> position();
    // Null outside a run, and outside a battle.
    server::Run* run();
    server::Battle* battle();
    // The player's hero in the battle.
    server::Contender* contender();

    // Whether the client is in a run, or in a battle; the server must agree, if it is within reach.
    bool isInRun() { return room().has_value(); }
    bool isInBattle();
    // Whether the player's hero is in a run, and on his feet.
    bool stands();

    // Each of these returns whether it succeeded in time, and releases every key.

    // Walks in the hub or in a room. A hero who is stopped on the way has arrived if he stands in `area`, or is in the
    // battle that began there.
    bool walkTo(Vec2 goal, float seconds = 20, const Rect& area = {});
    // Fights until the room is cleared, or at most that long. False also when the hero falls.
    bool fight(float seconds = 120);
    // Walks into the room's door until the server has moved on or ended the run.
    bool goThroughDoor(Door kind = Door::Onward, float seconds = 30);

    // AutopilotBattle.cpp. Jumps out of the plane as soon as its doors are open, and comes down to the ground.
    bool jump(float seconds = 45);
    // Collects things until the hero carries that many more.
    bool loot(int count, float seconds = 60);
    // Walks into the next safe circle.
    bool fleeGas(float seconds = 60);
    // Does all that a battle needs until the hero has won. False also when he dies, or when `stop` returns true.
    bool fightBattle(
        float seconds = 400, const std::function<bool()>& stop = [] { return false; });

private:
    // What it knows of a dungeon's room.
    struct Room {
        const Floor* floor;
        int level;
        bool stands;  // the player's hero
        bool isBegun; // monsters have come
        bool isClear;
        int gun;
        // Those alive.
        std::vector<Vec2> monsters;
        // Any number that changes with each hit.
        int64_t hits;
    };

    // Runs `step` every few frames until it returns true.
    bool repeat(float seconds, const std::function<bool()>& step);
    std::optional<Room> room();
    void fightOn(const Room& room, Vec2 at);
    // AutopilotSight.cpp: without the server.
    std::optional<Room> roomInSight();
    static bool hasLandedInSight();
    void stepInBattleInSight(Vec2 at);
    void steer(const Floor& floor, Vec2 at, Vec2 goal);
    // Each returns whether there was something to do.
    bool stepToLoot(server::Battle& battle, server::Contender& self, Vec2 at);
    bool stepFromGas(server::Battle& battle, Vec2 at);
    bool stepInFight(server::Battle& battle, server::Contender& self, Vec2 at);
    void tapIfShown(std::string_view what);
    void setAttack(bool held, Vec2 target = {});
    void setKey(Key key, bool down);
    // Pushes the stick in the direction of the keys that it would hold.
    void pushStick();

    Driver& _driver;
    LocalGame& _game;
    std::set<Key> _down;
    bool _usesStick = false, _isPushing = false;
    std::optional<int> _attackTouch;
    // Which way it circles its enemy: 1 or -1.
    float _turn = 1;
    // How many decisions in a row have not got it away from `_caughtAt`.
    int _caught = 0;
    Vec2 _caughtAt;
    int64_t _hits = 0;
    double _lastHitAt = 0;
    // The room that it sees.
    const MapLayout* _seenLayout = nullptr;
    std::optional<Floor> _seenFloor;
    // In a battle: the item that it walks to, and since when.
    int _wantedKey = 0;
    double _wantedSince = 0;
    std::set<int> _givenUp;
};
