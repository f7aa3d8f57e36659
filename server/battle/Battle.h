// The last one standing: a battle's rules, without any message. It knows its players, walls, plane, loot, damage and
// gas, and plays whoever no person does. A BattleObserver shows it. Its parts: Battle.cpp (the waiting area, the plane,
// ways), BattleCombat.cpp, BattleTraits.cpp, BattleLoot.cpp and BattleTricks.cpp.
#pragma once

#include <list>
#include <optional>

#include "server/battle/BattleObserver.h"
#include "server/battle/Bombing.h"
#include "server/battle/Rival.h"
#include "server/battle/Rulebook.h"
#include "server/rules/Chance.h"

namespace server {

class Battle {
public:
    struct Options {
        uint32_t seed = 1;
        bool inPairs = false;
        // Computer players fill it up to this.
        int size = 10;
        double waitingTime = 12;
        float aim = 1;
        float gasPace = 1;
        // Of the first computer player; the others count down from there.
        int64_t firstRivalId = -1;
        // What lies on the field without a word, as the clients have put it there too. Their keys are below FirstKey.
        std::optional<std::vector<FieldItem>> placed;
        // The clients draw this room's bombs by its number.
        std::optional<int> roomOfBombs;
        // The players stand together against monsters that somebody else sends in: no gas, and no last team.
        bool isSiege = false;
    };
    enum class Phase { Waiting, Fighting, Over };
    struct Plane {
        Vec2 from;
        Vec2 to;
        double leftAt = 0;
        float speed = 0;

        float flown() const;
        Vec2 at() const;
        bool hasArrived() const { return flown() >= from.distanceTo(to); }
    };

    struct AirDrop {
        Vec2 from;
        // In whole numbers.
        Vec2 at;
        // From 1.
        int number = 0;
        double landsAt = 0;
    };

    Battle(const Rulebook& rules, Options options, BattleObserver& observer);

    void tick();

    // --- What players do. What the rules don't allow changes nothing.

    Contender& enter(const Entrant& entrant, int team);
    void leave(Contender& who);
    // Sends computer players away for so many people. False when there aren't enough, or no time to load is left.
    bool makeRoom(size_t people);
    // A number that no team has yet.
    int freeTeam() const;
    // Stands there at once. For monsters, who neither wait nor fly.
    Contender& sendIn(const Entrant& monster, int team, Vec2 at, int hp);
    // Forgets a dead one whom no result names.
    void clearAway(int64_t id);
    // Back on its feet where it fell, or near there.
    void revive(Contender& who);
    // Whoever sent in the monsters knows when it is over.
    void finish() { _phase = Phase::Over; }
    // Once somebody is there to hear it.
    void beginCountdown();
    // A person's steps are taken as reported; a rival walks a stretch in a straight line.
    void stepTo(Contender& who, Vec2 to);
    void walkTo(Contender& who, Vec2 to);
    void follow(Contender& who, bool follows);
    void jump(Contender& who);
    void callForHelp(Contender& who) { _observer.calledForHelp(who); }

    // The direction of a rival's shot, whose hits on other rivals are found here. A person's client tells its own, and
    // those that its player takes.
    void fire(Contender& who, float radian);
    void noteShot(Contender& who);
    void reload(Contender& who) { _observer.reloaded(who); }
    void hit(Contender& who, Contender& by, int gunId, int bullets);
    void bombard(Contender& who);
    void useBandage(Contender& who);
    // Begins or ends the help for the downed partner `who`; false when it can't.
    bool treat(Contender& helper, Contender& who, bool begins);

    void pickUp(Contender& who, int key);
    void beginOpening(Contender& who, int key);
    void open(Contender& who, int key);
    void useProp(Contender& who, int propId, Vec2 at);
    void blink(Contender& who, Vec2 to, bool isReturn);
    // Holds somebody's feet for a while.
    void snare(Contender& who, double seconds = 3);

    // --- For tests.

    // Lays it there and answers its key.
    int place(int itemId, Vec2 at, int number = 1);
    // Another team's player, who only stands there.
    void placeTarget(Vec2 at, int hp);
    // Ends the gas's present rest or move.
    void hurryGas() {
        _gasBeginsAt = 0;
        _gas.hurry();
    }
    void hurt(Contender& who, int damage, HealthChange how);

    // --- What is so.

    const Rulebook& rules() const { return _rules; }
    const Options& options() const { return _options; }
    Phase phase() const { return _phase; }
    double startsAt() const { return _startsAt.value_or(0); }
    const Plane& plane() const { return _plane; }
    const std::list<Contender>& contenders() const { return _contenders; }
    std::list<Contender>& contenders() { return _contenders; }
    Contender* contender(int64_t id);
    // The other one of a pair.
    Contender* partnerOf(const Contender& who);
    // Whom a pair's second player jumps with.
    bool leads(const Contender& who) const;
    int teamsLeft() const;
    // Who took off, some of whom may have left since.
    int startedWith() const { return _startedWith; }
    // Whom a rival fights; 0 for nobody.
    int64_t enemyOf(const Contender& rival) const;
    // How many rivals fight somebody.
    int huntersOf(const Contender& who) const;
    bool sees(const Contender& who, const Contender& other) const;
    // Whether it would be of use to somebody; boxes aside.
    static bool wants(const Contender& who, int itemId);
    const std::map<int, FieldItem>& items() const { return _items; }
    // Null when it is gone.
    const FieldItem* item(int key) const { return _items.contains(key) ? &_items.at(key) : nullptr; }
    static constexpr int FirstKey = 1000;
    int lastKey() const { return _lastKey; }
    // The numbers of the areas with the best loot.
    const std::vector<int>& richAreas() const { return _richAreas; }
    const Gas& gas() const { return _gas; }
    const Bombing& bombing() const { return _bombing; }
    const AirDrop& airDrop() const { return *_airDrop; }
    // Of the waiting area, and then of the field.
    const Floor& floor() const;
    Size mapSize() const;
    const Floor& field() const { return *_rules.field.floor; }
    Chance& chance() { return _chance; }
    // Where rivals mean to land.
    std::vector<Vec2>& landings() { return _landings; }

private:
    // Battle.cpp
    void fillUp();
    int teamWithRoom() const;
    // One that nobody else bears here, as long as there is one.
    std::string nameForRival() const;
    void recruit(int team);
    void takeOff();
    void land(Contender& who);
    // There, or where nobody else stands.
    Vec2 clearSpotNear(Vec2 point) const;
    double fallTime() const { return double(_rules.flight.height) / _rules.flight.fallSpeed; }
    void endIfDecided();

    // BattleCombat.cpp
    int basicHp(const Contender& who) const;
    // The share of a blow that gets through.
    static float exposure(const Contender& who);
    void bury(Contender& who, const HealthChange& how);
    void heal(Contender& who, int amount);
    void tendTheFallen(Contender& who);
    void pulse(Contender& who);
    void workGas();
    void workHazards();

    // BattleTraits.cpp
    void workTraits(Contender& who, Contender& by, const BattleGun& gun, int damage);
    void push(Contender& who, const Contender& by, int steps);
    // Poison and fire.
    void workAfflictions(Contender& who, double seconds);

    // BattleLoot.cpp
    void layLoot();
    void layPlaced();
    std::vector<FieldItem> drawContent();
    std::vector<FieldItem> spread(std::vector<FieldItem> items, Vec2 middle);
    void lay(const std::vector<FieldItem>& items, bool fromAir = false);
    void fitHelmet(Contender& who);
    void leaveBelongings(const Contender& who);
    void announceAirDrop();
    void dropAirBox();
    Vec2 besides(Vec2 point);
    int newKey() { return ++_lastKey; }

    // BattleTricks.cpp
    void workProps();
    void burst(const PropUse& use);
    // Each is true when the thing is gone.
    bool trapCatches(const PropUse& trap);
    bool burnsDown(PropUse& fire);
    bool mineWaits(PropUse& mine);
    void watchRemoteMine(PropUse& mine);
    bool setOffRemoteMine(const Contender& who);
    void addBuff(Contender& who, const Contender::Buff& buff);
    void removeBuff(Contender& who, int id);
    void workBuffs(Contender& who);
    void reveal(Contender& who);
    void giveHeroBuff(Contender& who);

    const Rulebook& _rules;
    Options _options;
    BattleObserver& _observer;
    Chance _chance;
    Phase _phase = Phase::Waiting;
    double _openedAt;
    std::optional<double> _startsAt;
    double _nextRecruit = 0;
    Plane _plane;
    std::list<Contender> _contenders;
    int _startedWith = 0;
    std::map<int64_t, Rival> _rivals;
    int _recruits = 0;
    // In the order in which rivals take them.
    std::vector<std::string> _names;
    std::vector<int> _heroes;
    std::vector<Vec2> _landings;

    std::map<int, FieldItem> _items;
    // By the key of their box.
    std::map<int, std::vector<FieldItem>> _boxes;
    // Lower ones are those of the clients' marks for air drops.
    int _lastKey = FirstKey - 1;
    std::vector<int> _richAreas;

    Gas _gas;
    double _gasBeginsAt = 0;
    double _nextPulse = 0;
    Bombing _bombing;
    std::optional<AirDrop> _airDrop;
    int _airDrops = 0;
    std::vector<PropUse> _thrown;
    int64_t _lastPropUse = 0;
    bool _hasKilled = false;
};

} // namespace server
