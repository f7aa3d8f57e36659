// One dungeon run of one or two players. The server owns monsters, hit points, growth and the order of the rooms; the
// clients show them, report hits and ask for the next step. Its parts: Run.cpp (rooms, waves, the end), RunCombat.cpp,
// RunSpecials.cpp, RunGrowth.cpp, RunRevival.cpp, and RunRecords.cpp (what the clients are told, and their digests).
#pragma once

#include <list>

#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "server/dungeon/Monster.h"
#include "server/rules/Match.h"
#include "server/rules/Tables.h"

struct CG_BATTLE_STATE;
struct CG_FINISH_NOW;
struct CG_MOVE_POSITION;
struct CG_REAL_ADD_TO_BATTLE;

namespace server {

class Run : public Match {
public:
    struct Fighter {
        Player* player;
        int gun;
        Tables::Hero stats;
        Vec2 at;
        int hp = 0;
        // Stamina while downed, else 0.
        int stay = 0;
        int revives = 0;
        double safeUntil = 0;
        double fellAt = 0;
        // What the partner was told of the link.
        bool online = false;
        // The last moment at which the link was there.
        double onlineAt = 0;

        int exp = 0;
        std::vector<record::Buff> grown;
        std::vector<record::Buff> offer;
        // The offer is an extra one and has been paid for.
        bool paid = false;
        // The client has asked for this room's offer.
        bool offered = false;
        int buffState = 0;

        double skillReadyAt = 0;
        // Until then the boxer's punches are serious.
        double seriousUntil = 0;
        // When every charge of the grenade is back.
        double chargesFullAt = 0;
        int supportState = 0;
        // When the partner will have helped this fighter up.
        std::optional<double> rescuedAt;

        std::vector<int> drops;
        int dropsAtLastDigest = 0;
        int stateAtLastDigest = 0;
        int kills = 0;
        int damageDealt = 0;
        int damageTaken = 0;

        int64_t id() const { return player->id(); }
        bool isDead() const { return hp <= 0 && stay <= 0; }
        record::StoredLoot& loot() const { return player->account.unfinishedRun; }
    };

    // Must get the result to the player; it has been paid by then.
    using OnResult = std::function<void(Player&, const GC_PVE_GAME_OVER&)>;

    // `players` begins with the leader.
    Run(World& world, int roomId, int raidsId, const std::vector<Player*>& players, OnResult onResult);

    // Tells the world which of a run's functions takes which request. `runOf` returns null outside a run.
    static void answerRequests(World& world, std::function<Run*(Player&)> runOf);

    void tick() override;
    int mode() const override { return _mode; }
    int level() const { return _level; }
    // Null for a player who has left, or never took part.
    Fighter* fighter(int64_t userId);
    const std::list<Fighter>& fighters() const { return _fighters; }
    bool has(const Player& player) const override;
    bool isEmpty() const override { return _fighters.empty(); }
    // The monsters of this room, dead ones too.
    const std::vector<Monster>& monsters() const { return _monsters; }
    const Floor& floor() const { return *_floor; }
    bool isClear() const { return _cleared == _level; }
    // True from the beginning, or since the partner has left.
    bool isAlone() const { return _fighters.size() == 1; }

    GC_SWITCH_TO_BATTLE_GROUND startData(const Player& player) override;
    void announceRoster(Player& player) override;
    // Ends the run for this player, with the result and its payment.
    void finish(Fighter& fighter);
    void leave(Player& player) override { finish(*fighter(player.id())); }
    // Ends the run without these: the loot waits for the next login.
    void drop(Player& player) override;

    // These also serve tests.
    void hurt(Fighter& fighter, int damage, int64_t attackerId);
    void hurt(int64_t monsterId, int damage, Fighter& attacker, int hitType = 0, bool critical = false);
    // A monster that only stands there.
    void placeTarget(Vec2 at, int hp);

private:
    struct Effect {
        int64_t bearerId;
        int buffId;
        int64_t causeId;
        double endsAt;
        double nextPulse;
        int stack = 0; // how often it was renewed, and begun
    };

    // The effect of a monster's special attack that is still to come.
    struct Special {
        int64_t monsterId;
        int skill;
        double at;
    };

    // Run.cpp
    void arrive(Fighter& fighter, const CG_REAL_ADD_TO_BATTLE& request);
    void move(Fighter& fighter, const CG_MOVE_POSITION& request);
    void showAttack(Fighter& fighter, const CG_ATTACK_STATE& request);
    void crossLine(Fighter& fighter, const CG_MOVE_TO_GIVEN_AREA&);
    void giveUp(Fighter& fighter, const CG_FINISH_NOW&);
    void enterRoom();
    void beginWave();
    void moveMonsters();
    void endWave();
    void clearRoom();
    void askNextLevel(Fighter& fighter, const CG_NEXT_LEVEL& request);
    void passDoor();
    bool isOnline(const Fighter& fighter) const;
    void watchLinks();
    void remove(Fighter& fighter);
    void leaveBehind(Fighter& fighter);
    Monster* monster(int64_t id);
    Fighter* partnerOf(const Fighter& fighter);
    void tell(const AnyMessage& message, const Fighter* except = nullptr) const;

    // RunCombat.cpp
    void reportHit(Fighter& fighter, const CG_PLAYER_HIT& hit);
    void strike(Fighter& fighter, Monster& monster, const CG_PLAYER_HIT& hit);
    void kill(Monster& monster, Fighter& killer);
    // The monster leaves its experience behind.
    void bury(const Monster& monster);
    void dropLoot(Fighter& fighter, const Monster& monster);
    // In the rooms after the dungeon's last, which pay less.
    bool isBeyondTheEnd() const;
    bool isLastRoom() const;
    void heal(Fighter& fighter, int amount);
    void useSkill(Fighter& fighter, const CG_USE_HERO_SKILL& request);
    void addEffect(int64_t bearerId, int buffId, int64_t causeId);
    bool hasEffect(int64_t bearerId, int buffId) const;
    float speedFactorOf(int64_t bearerId) const;
    void workEffects();

    // RunSpecials.cpp
    void beginSpecial(Monster& monster);
    void workSpecials();
    void blowUp(Monster& monster);
    void summonFor(const Monster& caller);
    // Adds a monster to the present wave.
    void bringIn(const MonsterPlan& plan, Vec2 at, double wakesAt);
    void mend(Monster& monster);
    bool isInvincible(int64_t monsterId) const;

    // RunGrowth.cpp
    void drawOffer(Fighter& fighter, bool extra);
    void showOffer(Fighter& fighter, const CG_PVE_BATTLE_BUFF&);
    void choose(Fighter& fighter, const CG_CHOICE_BUFF& request);
    void buyChoice(Fighter& fighter, const CG_COST_ADV_ADD_BUFF& request);
    void earnChoice(Fighter& fighter, const CG_WATCH_ADV_ADD_BUFF& request);
    void closeOffer(Fighter& fighter);
    static int growthLevelOf(const Fighter& fighter);

    // RunRevival.cpp
    void fall(Fighter& fighter);
    // The partner who was helping this fighter up must stop.
    void stopRescue(Fighter& fighter);
    std::string refusalOfRevival(const Fighter& fighter) const;
    void reviveByAdvert(Fighter& fighter, const CG_WATCH_ADV_REVIVE& request);
    void reviveByPotion(Fighter& fighter, const CG_NEWWATCH_SOLO_REVIVE&);
    void reviveByGems(Fighter& fighter, const CG_NEWWATCH_SOLO_GEMS_REVIVE&);
    void answerRevival(Fighter& fighter, const std::string& refusal, float health, int respawnType = 0);
    void support(Fighter& fighter, const CG_SUPPORT_PARTNER& request);
    void raise(Fighter& fighter, float health, int respawnType = 0);
    void tendTheFallen();

    // RunRecords.cpp
    record::PvePlayerCombatInfo describe(const Fighter& fighter) const;
    std::vector<record::PvePlayerCombatInfo> roster() const;
    std::vector<record::PartnerInfo> partnerInfos() const;
    void tellHp(const Fighter& fighter, int change, int64_t causeId, int hitType = 0) const;
    void tellRoom(const Fighter& fighter, bool asSync) const;
    void compare(Fighter& fighter, const CG_BATTLE_STATE& digest);
    static int chargesOf(const Fighter& fighter);
    // Seconds that one charge takes to come back.
    static double chargeTimeOf(const Fighter& fighter);

    World& _world;
    OnResult _onResult;
    Chance _chance;
    int _raidsId;
    int _mode;
    double _startedAt;
    std::list<Fighter> _fighters;
    std::vector<record::PvePlayerFinishInfo> _finished;
    // The count of a client that has missed nothing in the roster.
    int _playerState = 0;
    int64_t _lastMonsterId = 0;

    int _level = 0;
    int _cleared = 0;
    RoomPlan _room;
    std::optional<Floor> _floor;
    int _wave = 0;
    std::optional<double> _nextWaveAt;
    std::optional<double> _atDoorSince;
    // Nobody can get up any more, and everybody gets the result.
    bool _isOver = false;
    std::vector<Monster> _monsters;
    std::vector<Effect> _effects;
    std::vector<Special> _specials;
    double _nextBleeding = 0;
};

} // namespace server
