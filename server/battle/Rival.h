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
    // The enemy that it fights, in sight or just lost from sight; 0 for none.
    int64_t enemyId() const { return _enemy.id; }

private:
    // Something that the rival can decide to do on the ground. A decision holds until the deed is done, its time is up,
    // or something more pressing begins.
    struct Deed {
        // Whether there is a reason for the deed; also chooses its goal.
        bool (Rival::*begins)();
        // False when the deed is done or has become pointless.
        bool (Rival::*goesOn)();
        double seconds;
    };
    // The most pressing first.
    static const Deed Deeds[];

    // An enemy as the rival last saw it.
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
    // Null if the rival follows nobody.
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
    // Whether the player has just landed, in one of its first battles.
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
    // The corners still ahead; the last one is the goal.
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
