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
    // Whom it fights, in sight or just lost from it; 0 for nobody.
    int64_t enemyId() const { return _enemy.id; }

private:
    // What it can make up its mind to do on the ground. A decision holds until the deed is done, its time is up, or
    // something more pressing begins.
    struct Deed {
        // Whether there is reason for it; chooses its goal.
        bool (Rival::*begins)();
        // False when it is done, or has become senseless.
        bool (Rival::*goesOn)();
        double seconds;
    };
    // The most pressing first.
    static const Deed Deeds[];

    // As it saw him last.
    struct Enemy {
        int64_t id = 0;
        double since = 0;
        double seenAt = 0;
        bool isInSight = false;
        Vec2 place;
    };

    // Rival.cpp
    void stroll();
    void ride();
    void glide();
    void play();
    void crawl();
    void hunt();
    Vec2 chooseLanding();
    void goTo(Vec2 goal);
    void stepTo(Vec2 point);

    bool isLateForGas();
    bool leaveGas();
    Vec2 shelter() const;
    bool isPartnerDown();
    bool helpPartner();
    // Null for who goes its own ways.
    const Contender* followed() const;
    bool hasLostPartner();
    bool rejoin();
    bool isBesideNewcomer();
    bool withdraw();
    bool dressesWound();
    bool isHealing();
    bool findsGun();
    bool findsThing();
    bool choose(bool onlyGuns);
    bool fetch();
    double worthOf(int itemId) const;
    bool rests();
    bool wantsToRoam();
    bool roam();

    // RivalFight.cpp
    // Just landed, in one of the first battles.
    static bool isSpared(const Contender& who);
    // How far it goes easy on a person, and on his partner: from 1, in the first battles, to 0.
    float mercyFor(const Contender& enemy) const;
    void look();
    bool dares(const Contender& enemy) const;
    bool seesEnemy();
    bool fight();
    bool isOutgunned();
    bool remembersEnemy();
    bool chase();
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

    const Deed* _decision = nullptr;
    double _holdsUntil = 0;
    // Where the decision leads, and the thing that lies there.
    Vec2 _goal;
    int _wantedKey = 0;
    double _restsUntil = 0;

    Enemy _enemy;
    double _nextShot = 0;
    double _burstEndsAt = 0;
    int _shotsLeft = 0;
    // Which way it circles its enemy: 1 or -1.
    float _turn = 1;
    double _turnsAt = 0;
};

} // namespace server
