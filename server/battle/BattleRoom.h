// A battle behind the messages of the battle mode: it passes on what the players' clients ask for, and tells them what
// the rules have made of it. Its parts: BattleRoom.cpp (seats and requests), BattleNews.cpp (what everybody hears) and
// BattleSyncs.cpp (records, and the mending of what a client has missed).
#pragma once

#include "server/battle/BattleHost.h"
#include "server/battle/Tally.h"

struct CG_ASK_BATTLE_STATE;
struct CG_AUTO_FOLLOW_JUMP;
struct CG_BATTLE_STATE;
struct CG_CHANGE_GUN_BULLUTE;
struct CG_CHAT_MESSAGE;
struct CG_FLASH;
struct CG_MOVE_POSITION;
struct CG_PLAYER_JUMP;
struct CG_PVP_SUPPORT_PARTNER;
struct CG_REAL_ADD_TO_BATTLE;
struct CG_SHOOT_GUN_EVA;
struct CG_START_HEAL;
struct CG_WATCH_BATTLE_PLAYER;
struct GC_PVP_GAME_OVER;
struct GC_START_COOL_DOWN;

namespace record {
struct PvpPlayerCombatInfo;
} // namespace record

namespace server {

class BattleRoom : public BattleHost {
public:
    // The leader first.
    BattleRoom(World& world, int roomId, int mode, const std::vector<Player*>& players);

    // Adds the players as a team of their own, in place of computer players, while there is time to load. False if it
    // is too late or the battle is full.
    bool join(const std::vector<Player*>& players);

    // `roomOf` returns null outside a battle.
    static void answerRequests(World& world, std::function<BattleRoom*(Player&)> roomOf);

    void tick() override;
    bool has(const Player& player) const override;
    bool isEmpty() const override { return _seats.empty(); }
    GC_SWITCH_TO_BATTLE_GROUND startData(const Player& player) override;
    void leave(Player& player) override;

private:
    // Seconds for which a client that has been sent here may load.
    static constexpr double LoadingPatience = 10;

    struct Seat {
        Player* player;
        Contender* self;
        // The player whom the client follows: its own or, after its death, another.
        int64_t followedId;
        // When its client was last sent here.
        double calledAt = 0;
        // What the partner was last told.
        bool isOnline = true;
        // Changes to what the followed player carries.
        Tally equipState{-1};
        int goldPaid = 0;
        bool hasPrize = false;
    };

    // BattleRoom.cpp
    void showLinks();
    static AnyMessage linkOf(const Seat& seat);
    void seatTeam(const std::vector<Player*>& players);
    void arrive(Seat& seat, const CG_REAL_ADD_TO_BATTLE&);
    void move(Seat& seat, const CG_MOVE_POSITION& request);
    void jump(Seat& seat, const CG_PLAYER_JUMP&);
    void follow(Seat& seat, const CG_AUTO_FOLLOW_JUMP& request);
    void reload(Seat& seat, const CG_CHANGE_GUN_BULLUTE&);
    void showAiming(Seat& seat, const CG_SHOOT_GUN_EVA&);
    void blink(Seat& seat, const CG_FLASH& request);
    void startHealing(Seat& seat, const CG_START_HEAL&);
    void support(Seat& seat, const CG_PVP_SUPPORT_PARTNER& request);
    void chat(Seat& seat, const CG_CHAT_MESSAGE& request);
    void watch(Seat& seat, const CG_WATCH_BATTLE_PLAYER& request);
    // Tells the player whether anybody watches him or her now.
    void tellWatched(int64_t userId);
    Seat* seatOf(const Player& player);
    // Null if the player has no seat.
    Seat* seatOf(const Contender& who);
    void tellAll(const AnyMessage& message, const Contender* except) const override;
    void tellTeam(const Contender& who, const AnyMessage& message) const;

    // BattleNews.cpp
    void joined(const Contender& who) override;
    void left(const Contender& who) override;
    void countdownBegan() override;
    void followed(const Contender& who) override;
    void jumped(const Contender& who) override;
    void landed(const Contender& who) override;
    void moved(const Contender& who) override;
    void blinked(const Contender& who) override;
    void fired(const Contender& who, float radian) override;
    void reloaded(const Contender& who) override;
    void calledForHelp(const Contender& who) override;
    void died(const Contender& who, const Death& death) override;
    void healthChanged(const Contender& who, const HealthChange& change) override;
    void treated(const Contender& who, bool goesOn) override;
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

    // BattleSyncs.cpp
    void compare(Seat& seat, const CG_BATTLE_STATE& digest);
    void tellCounts(Seat& seat, const CG_ASK_BATTLE_STATE&);
    record::PvpPlayerCombatInfo describe(const Contender& who);
    record::PartnerInfo describePartner(const Contender& who) const override;
    record::MapItem describe(const FieldItem& item) const override;
    std::vector<record::PvpPlayerCombatInfo> roster();
    GC_START_COOL_DOWN countdown() const;
    // The result as far as the battle has come, with its gold paid.
    GC_PVP_GAME_OVER settle(Seat& seat, bool isFinal);
    GC_PVP_GAME_OVER result(const Contender& who, bool isFinal) const;
    float payFactorOf(const Contender& who) const;
    void syncPlayers(Seat& seat);
    // The counts and lists of players don't say whether a downed player is being treated.
    void tellTreatments(Seat& seat);
    void syncBuffs(Seat& seat);
    void syncItems(Seat& seat);
    void syncGas(Seat& seat);
    void syncGear(Seat& seat);

    std::list<Seat> _seats;
    // The counts of a client that has missed nothing.
    Tally _playerState{0};
    Tally _buffState{0};
    Tally _itemState{-1};
    Tally _gasState{-1};
    Tally _gearState{-1};
};

} // namespace server
