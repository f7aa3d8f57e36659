// The rules of a battle, which the last player or team standing wins. It sends no messages: a BattleObserver shows it.
// It knows its players, walls, plane, loot, damage and gas, and plays whichever players no person plays. Its parts:
// Battle.cpp (the waiting area, the plane, ways), BattleCombat.cpp, BattleTraits.cpp, BattleLoot.cpp and
// BattleTricks.cpp.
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
        // Computer players fill the battle up to this number.
        int size = 10;
        double waitingTime = 12;
        float aim = 1;
        float gasPace = 1;
        // Of the first computer player; the others count down from there.
        int64_t firstRivalId = -1;
        // Things that need no announcement, since the clients have placed them too. Their keys are below FirstKey.
        std::optional<std::vector<FieldItem>> placed;
        // The room's number, if its clients derive the bombs from that.
        std::optional<int> roomOfBombs;
        // The players fight together against monsters that the caller sends in: there is no gas, and no last team.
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
    // Sends computer players away for so many people. False if there are too few, or it is too late to load.
    bool makeRoom(size_t people);
    // A number that no team has yet.
    int freeTeam() const;
    // Puts a player on the field at once. For monsters, which neither wait nor fly.
    Contender& sendIn(const Entrant& monster, int team, Vec2 at, int hp);
    // Forgets a dead player whom no result names.
    void clearAway(int64_t id);
    // Puts a dead player back on its feet where it fell, or near there.
    void revive(Contender& who);
    // Ends a siege: only the caller that sends in the monsters knows when it is over.
    void finish() { _phase = Phase::Over; }
    // To be called once a client is there to hear it.
    void beginCountdown();
    // A person's steps are taken as reported; a rival walks a stretch in a straight line.
    void stepTo(Contender& who, Vec2 to);
    void walkTo(Contender& who, Vec2 to);
    void follow(Contender& who, bool follows);
    void jump(Contender& who);
    void callForHelp(Contender& who) { _observer.calledForHelp(who); }

    // Fires a rival's shot in this direction, and finds its hits on other rivals. A person's client reports the hits
    // that its player lands and takes.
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
    // Stops a player from walking for a while.
    void snare(Contender& who, double seconds = 3);

    // --- For tests.

    // Lays a thing on the field and returns its key.
    int place(int itemId, Vec2 at, int number = 1);
    // Adds a player of another team who only stands there.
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
    // The other player of a pair.
    Contender* partnerOf(const Contender& who);
    // Whether a pair's second player jumps with this one.
    bool leads(const Contender& who) const;
    int teamsLeft() const;
    // The number of players who took off; some may have left since.
    int startedWith() const { return _startedWith; }
    // Whom a rival fights; 0 for nobody.
    int64_t enemyOf(const Contender& rival) const;
    // How many rivals fight this player.
    int huntersOf(const Contender& who) const;
    bool sees(const Contender& who, const Contender& other) const;
    // Whether the item would be of use to the player. Not for boxes.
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
    // The floor of the waiting area, and from the take-off on that of the field.
    const Floor& floor() const;
    Size mapSize() const;
    const Floor& field() const { return *_rules.field.floor; }
    Chance& chance() { return _chance; }
    // Where rivals mean to land.
    std::vector<Vec2>& landings() { return _landings; }

private:
    // Battle.cpp
    void fillUp();
    // In this team, or in all.
    int seatsTaken(std::optional<int> team = {}) const;
    int teamWithRoom() const;
    // A name that nobody else in the battle has, as long as there is one.
    std::string nameForRival() const;
    void recruit(int team);
    void takeOff();
    void land(Contender& who);
    // This point or, if somebody stands there, a free one nearby.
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
    // These return true when the thing is gone.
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
    // The content of each box, by the box's key.
    std::map<int, std::vector<FieldItem>> _boxes;
    // Lower keys belong to the clients' marks for air drops.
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
