// A match of the first generation behind its messages: the battle's rules, or the players' stand against waves of
// monsters. Its parts: ClassicRoom.cpp (seats and requests), ClassicNews.cpp (what everybody hears) and
// ClassicSyncs.cpp (records, the result, and the mending of what a client has missed).
#pragma once

#include "server/battle/Battle.h"
#include "server/battle/Tally.h"
#include "server/classic/Battlefield.h"
#include "server/rules/Match.h"

struct CG_ATTACK_STATE;
struct CG_BATTLE_STATE;
struct CG_BOMB_HIT;
struct CG_CHAT_MESSAGE;
struct CG_FLASH;
struct CG_ITEM_STATE;
struct CG_MOVE_POSITION;
struct CG_OPEN_BOX;
struct CG_OPEN_BOX_START;
struct CG_PICK_UP_ITEM;
struct CG_PLANE_POSITION;
struct CG_PLAYER_HIT;
struct CG_PLAYER_JUMP;
struct CG_PLAYER_SHOOT;
struct CG_REAL_ADD_TO_BATTLE;
struct CG_START_HEAL;
struct CG_THROW_GRENADE;
struct CG_USE_GLASS;
struct GC_GAME_OVER;
struct GC_PLANE_POSITION;
struct GC_START_BATTLE;

namespace record {
struct MapItem;
struct PartnerInfo;
struct PlayerCombatInfo;
} // namespace record

namespace server {

class ClassicRoom : public Match, private BattleObserver {
public:
    // The leader first.
    ClassicRoom(World& world, int roomId, int mode, const std::vector<Player*>& players);

    // `roomOf` answers null outside such a match.
    static void answerRequests(World& world, std::function<ClassicRoom*(Player&)> roomOf);

    void tick() override;
    int mode() const override { return _mode; }
    bool has(const Player& player) const override;
    bool isRunning() const override { return _battle.phase() != Battle::Phase::Over; }
    bool isEmpty() const override { return _seats.empty(); }
    GC_SWITCH_TO_BATTLE_GROUND startData(const Player& player) override;
    void leave(Player& player) override;
    void drop(Player& player) override { leave(player); }

    Battle& battle() { return _battle; }

private:
    // What a client counts of all that it has been told. It begins anew with each of its scenes.
    struct Counts {
        Tally players{0};
        Tally items{0};
        Tally gas{0};
        Tally gear{0};
        Tally zones{0};
    };
    struct Seat {
        Player* player;
        Contender* self;
        // Its client is in the match, and hears what happens.
        bool isThere = false;
        // As it was when the client was sent here.
        bool calledToWait = true;
        Counts counts;
        float speedTold = 0;
        int goldPaid = 0;
        bool isPlaced = false;
        int cupsWon = 0;
    };

    // ClassicRoom.cpp
    void arrive(Seat& seat, const CG_REAL_ADD_TO_BATTLE&);
    void catchUp(Seat& seat);
    void tellPlane(Seat& seat, const CG_PLANE_POSITION&);
    void move(Seat& seat, const CG_MOVE_POSITION& request);
    void jump(Seat& seat, const CG_PLAYER_JUMP&);
    void shoot(Seat& seat, const CG_PLAYER_SHOOT& request);
    void showAttack(Seat& seat, const CG_ATTACK_STATE& request);
    void reportHit(Seat& seat, const CG_PLAYER_HIT& report);
    void reportBomb(Seat& seat, const CG_BOMB_HIT&);
    void blink(Seat& seat, const CG_FLASH& request);
    void useProp(Seat& seat, const CG_THROW_GRENADE& request);
    void startHealing(Seat& seat, const CG_START_HEAL&);
    void useGlass(Seat& seat, const CG_USE_GLASS& request);
    void pickUp(Seat& seat, const CG_PICK_UP_ITEM& request);
    void beginOpening(Seat& seat, const CG_OPEN_BOX_START& request);
    void openBox(Seat& seat, const CG_OPEN_BOX& request);
    void chat(Seat& seat, const CG_CHAT_MESSAGE& request);
    Seat* seatOf(const Player& player);
    // Null for who has none.
    Seat* seatOf(const Contender& who);
    void tell(const AnyMessage& message, const Contender* except = nullptr) const;
    // The same, for what clients count.
    void tellCounted(const AnyMessage& message, Tally Counts::*counter, int steps = 1,
                     const Contender* except = nullptr);
    void showSteps();
    void showSpeeds();

    // ClassicNews.cpp
    void joined(const Contender& who) override;
    void left(const Contender& who) override;
    void countdownBegan() override;
    void tookOff() override;
    void jumped(const Contender& who) override;
    void landed(const Contender& who) override;
    void moved(const Contender& who) override;
    void blinked(const Contender& who) override;
    void fired(const Contender& who, float radian) override;
    void died(const Contender& who, const Death& death) override;
    void healthChanged(const Contender& who, const HealthChange& change) override;
    void rose(const Contender& who) override;
    void bandaged(const Contender& who) override;
    void buffed(const Contender& who, const Contender::Buff& buff) override;
    void unbuffed(const Contender& who, int buffId) override;
    void ended(const Contender& who, bool isFinal) override;
    void itemsLaid(const std::vector<FieldItem>& items, bool fromAir) override;
    void itemTaken(const Contender& who, const FieldItem& item) override;
    void equipped(const Contender& who, const FieldItem& item) override;
    void boxOpened(const Contender& who, const FieldItem& box, const std::vector<FieldItem>& content) override;
    void propUsed(const Contender& who, const PropUse& use) override;
    void trapSprung(const PropUse& trap, const Contender& caught) override;
    void gasChanged() override;
    void bombsAnnounced() override;
    void airDropAnnounced() override;
    void removeItem(const Contender& who, const FieldItem& item);

    // ClassicSyncs.cpp
    void compare(Seat& seat, const CG_BATTLE_STATE& digest);
    void compareItems(Seat& seat, const CG_ITEM_STATE& digest);
    record::PlayerCombatInfo describe(const Contender& who) const;
    record::PartnerInfo describePartner(const Contender& who) const;
    record::MapItem describe(const FieldItem& item) const;
    std::vector<record::MapItem> belongingsOf(const Contender& who) const;
    GC_START_BATTLE start() const;
    GC_PLANE_POSITION flight() const;
    void tellCountdown(Seat& seat) const;
    // The result as far as the match has come, with its prizes paid.
    GC_GAME_OVER settle(Seat& seat, bool isFinal);
    void syncPlayers(Seat& seat);
    void syncItems(Seat& seat);
    void syncGas(Seat& seat);
    void syncGear(Seat& seat);
    void syncZones(Seat& seat);

    World& _world;
    int _roomId;
    int _mode;
    const Battlefield& _field;
    Battle _battle;
    std::list<Seat> _seats;
    // Things that are gone from the field.
    std::vector<int> _removed;
    // Traps and the like, while they lie there.
    std::map<int64_t, PropUse> _zones;
    // Whose next gain comes from a bandage.
    std::set<int64_t> _bandaged;
    // Where the computer players were last seen to be.
    std::map<int64_t, Vec2> _shown;
    double _nextSteps = 0;
};

} // namespace server
