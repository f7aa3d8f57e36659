// The mind of a battle's computer player. It knows what a person in its place would see or guess, and plays by the same
// rules. Its parts: Rival.cpp (the plane, ways, loot, the gas, its partner) and RivalFight.cpp.
#pragma once

#include <vector>

#include "engine/Geometry.h"

namespace server {

class Battle;
struct Contender;

class Rival {
public:
    Rival(Battle& battle, Contender& self);

    // To be called often; it thinks a few times a second.
    void think();
    // Whom it fights; 0 for nobody.
    int64_t enemyId() const { return _enemyId; }

private:
    // Rival.cpp
    void stroll();
    void ride();
    void glide();
    void play();
    void hunt();
    bool makeRoom();
    Vec2 chooseLanding();
    bool fleeGas();
    bool tendPartner();
    bool tendSelf();
    bool loot();
    double worthOf(int itemId) const;
    void openBox(int key);
    void roam();
    void goTo(Vec2 goal);
    void stepTo(Vec2 point);

    // RivalFight.cpp
    // Just landed, in one of the first battles.
    static bool isSpared(const Contender& who);
    Contender* chooseEnemy();
    bool dares(const Contender& enemy) const;
    void fight(Contender& enemy);
    void manoeuvre(Contender& enemy);
    void trick(Contender& enemy);
    void shoot();
    void refill();
    bool blinkTowards(Vec2 goal);

    Battle& _battle;
    Contender& _self;
    // Around 1.
    float _skill;
    double _nextThought = 0;
    Vec2 _landing;
    // The corners still ahead on the way to the last of them.
    std::vector<Vec2> _way;
    // What it is after; 0 for nothing.
    int _wantedKey = 0;
    double _giveUpAt = 0;
    double _nextLook = 0;
    double _pausesUntil = 0;

    int64_t _enemyId = 0;
    double _enemySince = 0;
    double _nextShot = 0;
    double _burstEndsAt = 0;
    int _shotsLeft = 0;
    // Which way it circles its enemy: 1 or -1.
    float _turn = 1;
    double _turnsAt = 0;
};

} // namespace server
