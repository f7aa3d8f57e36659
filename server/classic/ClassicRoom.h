// A match of the first generation behind its messages: the battle's rules, or the players' stand against waves of
// monsters. Its parts: ClassicRoom.cpp (seats and requests), ClassicNews.cpp (what everybody hears), ClassicTalk.cpp
// (the chat), ClassicSiege.cpp (waves and revivals), ClassicAudience.cpp (who only watches), ClassicResults.cpp, and
// ClassicSyncs.cpp (records, and the mending of what a client has missed).
#pragma once

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "server/battle/BattleHost.h"
#include "server/battle/Tally.h"
#include "server/classic/Battlefield.h"
#include "server/classic/Siege.h"
#include "server/classic/Traps.h"

struct CG_BATTLE_STATE;
struct CG_CHAT_MESSAGE;
struct CG_FLASH;
struct CG_FINISH_NOW;
struct CG_GAME_TEST_VALUE;
struct CG_HEARTBEAT_UDP;
struct CG_ITEM_STATE;
struct CG_MOVE_POSITION;
struct CG_PLANE_POSITION;
struct CG_PLAYER_JUMP;
struct CG_REAL_ADD_TO_BATTLE;
struct CG_RESPAWN;
struct CG_START_HEAL;
struct CG_TRIGGER_HIT;
struct CG_USE_GLASS;
struct CG_VIEW_PLAYER;
struct CG_VISIT_BATTLE_STATE;
struct GC_GAME_OVER;
struct GC_PLANE_POSITION;

namespace record {
struct PlayerCombatInfo;
struct PlayerFinishInfo;
struct PlayingPlayerMessage;
} // namespace record

namespace server {

class ClassicRoom : public BattleHost, private SiegeObserver {
public:
    // `players` begins with the leader. If it is empty, the computer players play alone, for an audience.
    ClassicRoom(World& world, int roomId, int mode, const std::vector<Player*>& players);

    // `roomOf` returns null outside such a match.
    static void answerRequests(World& world, std::function<ClassicRoom*(Player&)> roomOf);

    void tick() override;
    bool has(const Player& player) const override;
    bool isEmpty() const override { return _seats.empty() && !(_isShow && isRunning()); }
    GC_SWITCH_TO_BATTLE_GROUND startData(const Player& player) override;
    void leave(Player& player) override;

    int mapId() const { return _field.mapId; }
    bool canBeWatched() const { return _battle.phase() == Battle::Phase::Fighting; }
    // The players whom others may want to watch.
    std::vector<record::PlayingPlayerMessage> stars() const;
    // Nothing if the player isn't here, or is out of the match.
    std::optional<record::PlayingPlayerMessage> star(int64_t userId) const;
    void admit(Player& watcher, int64_t watchedId);
    bool isWatchedBy(const Player& player) const;

private:
    // The changes that a client has been told and counts, anew in each of its scenes.
    struct Counts {
        Tally players{0};
        Tally items{0};
        Tally gas{0};
        Tally gear{0};
        Tally zones{0};
    };
    struct Seat {
        Player* player;
        // Null for a player who only watches.
        Contender* self;
        // The player whose things the client shows.
        int64_t followedId = 0;
        // Its client is in the match, and hears what happens.
        bool isThere = false;
        // What the others were last told.
        bool isOnline = true;
        // Whether the match still waited when the client was last sent here.
        bool calledToWait = true;
        Counts counts;
        float speedTold = 0;
        // Its client shows for how long its player may blink back.
        bool seesWayBack = false;
        int goldPaid = 0;
        // The result that was last sent, and when.
        std::shared_ptr<const GC_GAME_OVER> result;
        double resultAt = 0;
        // What the match was worth, once it is booked.
        std::optional<record::PlayerFinishInfo> booked;
    };
    struct Remark {
        int channel = 0;
        int type = 0;
        std::string text;
    };
    struct Answer {
        int64_t userId = 0;
        double at = 0;
        Remark remark;
    };

    // ClassicRoom.cpp
    void arrive(Seat& seat, const CG_REAL_ADD_TO_BATTLE&);
    void catchUp(Seat& seat);
    void tellPlane(Seat& seat, const CG_PLANE_POSITION&);
    void move(Seat& seat, const CG_MOVE_POSITION& request);
    void jump(Seat& seat, const CG_PLAYER_JUMP&);
    void shoot(Seat& seat, const CG_PLAYER_SHOOT& request);
    void blink(Seat& seat, const CG_FLASH& request);
    void startHealing(Seat& seat, const CG_START_HEAL&);
    void useGlass(Seat& seat, const CG_USE_GLASS& request);
    void touchTrap(Seat& seat, const CG_TRIGGER_HIT& report);
    Seat* seatOf(const Player& player);
    // Null if the player has no seat.
    Seat* seatOf(const Contender& who);
    void tellAll(const AnyMessage& message, const Contender* except) const override;
    // The same, for a change that clients count.
    void tellCounted(const AnyMessage& message, Tally Counts::*counter, int steps = 1,
                     const Contender* except = nullptr);
    // False for a player who only watches.
    bool isPlaying(const Seat& seat) const { return seat.self != nullptr; }
    int playersLeft() const;
    void dismissBots();
    void springTraps();
    void showSteps();
    void showSpeeds();
    bool isMissed(const Seat& seat) const;
    void showLinks();

    // ClassicNews.cpp
    void joined(const Contender& who) override;
    void left(const Contender& who) override;
    void countdownBegan() override;
    void jumped(const Contender& who) override;
    void landed(const Contender& who) override;
    void moved(const Contender& who) override;
    void blinked(const Contender& who) override;
    void pushed(const Contender& who) override;
    void closeWayBack(Seat& seat);
    void showLightning(const Contender& who, int buffType) const;
    void fired(const Contender& who, float radian) override;
    void died(const Contender& who, const Death& death) override;
    void healthChanged(const Contender& who, const HealthChange& change) override;
    void rose(const Contender& who) override;
    void bandaged(const Contender& who) override;
    void buffed(const Contender& who, const Contender::Buff& buff) override;
    void unbuffed(const Contender& who, int buffId) override;
    GC_CREATE_BUFF wordLook(const Contender& who, const Contender::Buff& buff) const;
    void ended(const Contender& who, bool isFinal) override;
    void itemTaken(const Contender& who, const FieldItem& item) override;
    void equipped(const Contender& who, const FieldItem& item) override;
    void boxOpened(const Contender& who, const FieldItem& box, const std::vector<FieldItem>& content) override;
    void propUsed(const Contender& who, const PropUse& use) override;
    void trapSprung(const PropUse& trap, const Contender& caught) override;
    void mineTouched(const PropUse& mine, const Contender& by) override;
    void mineReaches(const PropUse& mine, const Contender& who, bool isInReach) override;
    // For a client that has just come.
    void warnOfMines(const Seat& seat);
    void mineBurst(const PropUse& mine) override;
    void gasChanged() override;
    void removeItem(const Contender& who, const FieldItem& item);

    // ClassicTalk.cpp
    void chat(Seat& seat, const CG_CHAT_MESSAGE& request);
    void say(const Contender& who, const Remark& remark);
    void thinkOfAnswer(const Contender& speaker, Remark remark);
    void answer();

    // ClassicSiege.cpp
    void waveAnnounced(int wave, int seconds) override;
    void waveCame(int wave, const std::vector<const Contender*>& monsters) override;
    void waveShrank(int wave, int monsters, int left) override;
    void siegeEnded() override;
    // For a client that may have missed some of it.
    void tellWave(const Seat& seat) const;
    void tellPause(const Seat& seat) const;
    void buyRevival(Seat& seat, const CG_RESPAWN&);
    void giveUp(Seat& seat, const CG_FINISH_NOW&);

    // ClassicAudience.cpp
    record::PlayingPlayerMessage describeStar(const Contender& who) const;
    void view(Seat& seat, const CG_VIEW_PLAYER& request);
    void tellGearOfWatched(Seat& seat, const CG_VISIT_BATTLE_STATE&);
    void tellAudienceSize() const;
    void sendAudienceHome();

    // ClassicResults.cpp
    void tellResult(Seat& seat, bool isFinal);
    void tellResultAgain(Seat& seat, const CG_HEARTBEAT_UDP&);
    // The result as far as the match has come, with its prizes paid.
    GC_GAME_OVER settle(Seat& seat, bool isFinal);
    record::PlayerFinishInfo finishOf(const Contender& who, int rank) const;
    void award(Seat& seat, GC_GAME_OVER& result);
    // Books the match in the player's career, boxes and cups.
    void noteMatch(Seat& seat, GC_GAME_OVER& result);
    void grantTestValues(Seat& seat, const CG_GAME_TEST_VALUE& request);

    // ClassicSyncs.cpp
    void compare(Seat& seat, const CG_BATTLE_STATE& digest);
    void compareItems(Seat& seat, const CG_ITEM_STATE& digest);
    record::PlayerCombatInfo describe(const Contender& who) const;
    // The id of the player's gun, or that of its paint.
    int gunShownBy(const Contender& who) const;
    record::PartnerInfo describePartner(const Contender& who) const override;
    record::MapItem describe(const FieldItem& item) const override;
    int weaponOf(int id) const override;
    GC_PLANE_POSITION flight() const;
    void tellCountdown(Seat& seat) const;
    void syncPlayers(Seat& seat);
    // `own` are the buffs that the client shows on its player.
    void syncBuffs(Seat& seat, const std::vector<int>& own);
    void syncItems(Seat& seat);
    void syncGas(Seat& seat);
    void syncGear(Seat& seat);
    void syncZones(Seat& seat);

    const Battlefield& _field;
    std::optional<Siege> _siege;
    // The player who is just coming back for gems.
    const Contender* _buyer = nullptr;
    Traps _traps;
    std::list<Seat> _seats;
    bool _isShow;
    bool _audienceIsHome = false;
    // Things that are gone from the field.
    std::vector<int> _removed;
    // Traps and the like, while they lie there.
    std::map<int64_t, PropUse> _zones;
    // The players whose next gain of health comes from a bandage.
    std::set<int64_t> _bandaged;
    // Where the computer players were last seen to be.
    std::map<int64_t, Vec2> _shown;
    double _nextSteps = 0;
    // What a computer player is about to say.
    std::optional<Answer> _answer;
};

} // namespace server
