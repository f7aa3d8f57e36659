// What the battle rooms of both generations have in common: they play a battle by its rules, take the requests that
// both clients make in the same way, and write the news that both hear.
#pragma once

#include "server/battle/Battle.h"
#include "server/rules/Match.h"

struct CG_ATTACK_STATE;
struct CG_BOMB_HIT;
struct CG_OPEN_BOX;
struct CG_OPEN_BOX_START;
struct CG_PICK_UP_ITEM;
struct CG_PLAYER_HIT;
struct CG_PLAYER_SHOOT;
struct CG_THROW_GRENADE;
struct GC_CHANGE_HP;
struct GC_CREATE_BUFF;
struct GC_CREATE_GRENADE_ZONE;
struct GC_KILL_PLAYER;
struct GC_START_BATTLE;
struct GC_SYN_EQUIP;
struct GC_SYN_GAS;

namespace record {
struct MapItem;
struct PartnerInfo;
} // namespace record

namespace server {

class BattleHost : public Match, protected BattleObserver {
public:
    int mode() const override { return _mode; }
    bool isRunning() const override { return _battle.phase() != Battle::Phase::Over; }
    void drop(Player& player) override { leave(player); }

    Battle& battle() { return _battle; }

protected:
    BattleHost(World& world, int roomId, int mode, const Rulebook& rules, const Battle::Options& options)
        : Match(roomId), _world(world), _mode(mode), _battle(rules, options, *this) {}

    // Sends the message to everybody who is there.
    void tell(const AnyMessage& message, const Contender* except = nullptr) const { tellAll(message, except); }
    virtual void tellAll(const AnyMessage& message, const Contender* except) const = 0;
    virtual record::MapItem describe(const FieldItem& item) const = 0;
    virtual record::PartnerInfo describePartner(const Contender& who) const = 0;
    // Names the leader and the members of this player's team.
    void describeTeam(const Contender& self, GC_SWITCH_TO_BATTLE_GROUND& data) const;
    // The weapon for the id that a client gives.
    virtual int weaponOf(int id) const { return id; }
    // Describes a player to the rules, in the same way for both generations.
    static Entrant introduce(const Player& player);

    // --- Requests.
    void passOnShot(Contender& self, const CG_PLAYER_SHOOT& request);
    void showAttack(Contender& self, const CG_ATTACK_STATE& request);
    void reportHit(Contender& self, const CG_PLAYER_HIT& report);
    void reportBomb(Contender& self, const CG_BOMB_HIT&);
    void useProp(Contender& self, const CG_THROW_GRENADE& request);
    void pickUp(Contender& self, const CG_PICK_UP_ITEM& request);
    void beginOpening(Contender& self, const CG_OPEN_BOX_START& request);
    void openBox(Contender& self, const CG_OPEN_BOX& request);

    // --- News that nobody counts.
    void tookOff() override;
    void itemsLaid(const std::vector<FieldItem>& items, bool fromAir) override;
    void bombsAnnounced() override;
    void airDropAnnounced() override;
    void tellOpened(const Contender& who, const FieldItem& box, const std::vector<FieldItem>& content,
                    bool isGold) const;

    // --- Messages, as far as both generations fill them.
    // With the plane's present place.
    GC_START_BATTLE start() const;
    GC_KILL_PLAYER wordDeath(const Contender& who, const Death& death, int flag) const;
    GC_CHANGE_HP wordHealth(const Contender& who, const HealthChange& change) const;
    GC_CREATE_BUFF wordBuff(const Contender& who, const Contender::Buff& buff) const;
    GC_CREATE_GRENADE_ZONE wordProp(const Contender& who, const PropUse& use) const;
    AnyMessage wordGas() const;
    // For a client that has missed something.
    GC_SYN_GAS gasNow(int state) const;
    GC_SYN_EQUIP belongingsNow(int state) const;
    std::vector<record::MapItem> belongingsOf(const Contender& who) const;

    // A player who defeats another plants a flag there, and a person uses it up. Returns the flag's id, or 0.
    int plantFlag(const Contender& fallen, const Contender* killer);

    World& _world;
    int _mode;
    Battle _battle;
};

} // namespace server
