// The game's rules without any socket: who is logged in, and which feature answers which request. It hears of links
// through `opened`, `received` and `lost`, speaks through a Wire, and tells the time by the engine's clock.
//
//     world.on<CG_FRIEND_LIST>([](Player& player, const CG_FRIEND_LIST&) { player.send(GC_FRIEND_LIST{}); });
#pragma once

#include <deque>
#include <utility>

#include "engine/Geometry.h"
#include "server/rules/Accounts.h"
#include "server/rules/Chance.h"
#include "server/rules/Switches.h"

namespace server {

class Friends;
class Hub;
class Matches;
class Teams;
class World;

// One link; 0 is none.
using Peer = int;

class Wire {
public:
    virtual ~Wire() = default;
    virtual void send(Peer peer, const AnyMessage& message) = 0;
    // `World::lost` is not called for it.
    virtual void close(Peer peer) = 0;
    virtual void allowBattleKey(const std::string& key, bool allowed) = 0;
    virtual int battlePort() const = 0;
};

// An account's session. It is made at the first login, and references to it stay valid.
struct Player {
    World& world;
    Account& account;
    // Empty once the session has ended.
    std::string token;
    std::string battleKey;
    Peer logic = 0;
    Peer battle = 0;
    int64_t lastOrderId = 0;
    double lastHeard = 0;
    // The last `daysBegun` that the player knows of.
    int daysBegun = 0;
    // The player knows that nothing can be saved at present.
    bool isWarned = false;
    // The latest requests, oldest first.
    std::deque<AnyMessage> requests;

    int64_t id() const { return account.info.userId; }
    // False when nothing has come for a while: a link outlives its client.
    bool isHeard() const;
    // Has been without a link for so long that nobody expects this player back.
    bool isGone() const;
    // Uses the link that the message belongs on; without that link it is lost.
    void send(const AnyMessage& message);
};

struct Rules {
    // Where the accounts are kept; empty: nowhere.
    std::string accountsFile;
    uint32_t seed = 1;
    // Computer players who walk about the hub.
    int strollers = 4;
    // Seconds that a search takes at least.
    double searchTime = 1;
    // At the portal to the battles, which the hero may have entered by mistake.
    double portalSearchTime = 3;
    // Factors on the monsters' number, hit points and damage.
    float monsterCount = 1;
    float monsterHp = 1;
    float monsterDamage = 1;
    // How many players begin a battle: alone, and in pairs.
    float rivals = 10;
    float pairedRivals = 8;
    // Seconds in the waiting area.
    float waitingTime = 12;
    // How well the computer players of a battle aim, and how fast the gas comes.
    float rivalAim = 1;
    float gasPace = 1;
    // Seconds of a leaderboard's day.
    float boardDay = 86400;
    // Until players have chosen among several guns, or raised the one in use, each dungeon lends them the gun whose
    // shards it drops, at a level that fits it.
    bool lendsGuns = true;
    // The shooting range: the first level of a duel can't be won without a life, and the shops sell prizes that the
    // staff hand over.
    bool marksRange = false;
    bool rangePrizes = false;
};

class World {
public:
    // Seconds that a session, with its team and its match, lives on after the client's last message.
    static constexpr double SessionLife = 180;

    World(Wire& wire, Rules rules);
    ~World();

    // --- For the owner of the links.

    void opened(Peer peer, MessageChannel channel, const std::string& battleKey);
    void received(Peer peer, const AnyMessage& message);
    void lost(Peer peer);
    // Does what is due by now.
    void tick();

    // --- For features.

    // Several features may answer the same request, each for its own players.
    template <class Request>
    void on(std::function<void(Player&, const Request&)> answer) {
        _answers[Request::MessageId].push_back([this, answer](Peer peer, const AnyMessage& request) {
            if (Player* player = playerAt(peer)) answer(*player, *request.as<Request>());
        });
    }
    // Also before a login.
    template <class Request>
    void onAnyLink(std::function<void(Peer, const Request&)> answer) {
        _answers[Request::MessageId].push_back(
            [answer](Peer peer, const AnyMessage& request) { answer(peer, *request.as<Request>()); });
    }
    // For messages that the rules don't need.
    template <class... Reports>
    void ignore() {
        (_answers.try_emplace(Reports::MessageId), ...);
    }
    // A request whose answer is always the same.
    template <class Request>
    void always(const AnyMessage& answer) {
        on<Request>([answer](Player& player, const Request&) { player.send(answer); });
    }

    void send(Peer peer, const AnyMessage& message);
    // Starts a new session of the account on this link.
    Player& logIn(Peer peer, Account& account);
    // Moves a session to this link.
    void resume(Peer peer, Player& player);
    void endSession(Player& player);
    // Tells the hub, the partner and the friends of a changed name, sex, hero or gun.
    void showAnew(Player& player);
    // Breaks every link of that kind, or only the player's.
    void cut(MessageChannel channel, const Player* player = nullptr);
    // Gives the player a new key for battle links, or takes the key away.
    void issueBattleKey(Player& player);
    void revokeBattleKey(Player& player);

    // The players whose session lives, in the order of their ids.
    std::vector<Player*> players();
    Player* player(int64_t userId);
    Player* playerAt(Peer peer);

    int battlePort() const { return _wire.battlePort(); }
    Friends& friends() { return *_friends; }
    Hub& hub() { return *_hub; }
    Teams& teams() { return *_teams; }
    Matches& matches() { return *_matches; }

    Rules rules;
    Accounts accounts;
    Chance chance;
    Switches switches;

private:
    struct Link {
        MessageChannel channel;
        Player* player = nullptr;
    };
    struct Late {
        Peer peer;
        AnyMessage message;
    };

    void watchClock();
    void save();
    void close(Peer peer);
    bool isSilent(Peer peer);
    bool isSpared(Peer peer);
    void transmit(Peer peer, const AnyMessage& message);

    Wire& _wire;
    std::map<int, std::vector<std::function<void(Peer, const AnyMessage&)>>> _answers;
    std::map<Peer, Link> _links;
    std::map<int64_t, Player> _players;
    std::multimap<double, Late> _late;
    double _savedAt = 0;
    int64_t _wallClock;
    std::unique_ptr<Friends> _friends;
    std::unique_ptr<Hub> _hub;
    std::unique_ptr<Teams> _teams;
    std::unique_ptr<Matches> _matches;
};

// Usually the link that the message is declared for.
MessageChannel linkOf(const AnyMessage& message);
// A text that nobody can guess.
std::string newSecret();

// The features that need no state of their own, each in the file of its name.
void answerLogin(World& world);
void answerCamp(World& world);
void answerProfile(World& world);
void answerCareer(World& world);
void answerSignIns(World& world);
void answerEquipment(World& world);
void answerGuns(World& world);
void answerHeroes(World& world);
void answerTreasureBox(World& world);
void answerShop(World& world);
void answerMail(World& world);
void answerFeedback(World& world);
void answerBackpack(World& world);
void answerTasks(World& world);
void answerPromotions(World& world);
void answerMissions(World& world);
void answerBoxes(World& world);
void answerTrophyRoad(World& world);
void answerSharing(World& world);
void answerWheels(World& world);
void answerGemWheel(World& world);
void answerBoards(World& world);
void answerPackages(World& world);
void answerPayments(World& world);
void answerSeason(World& world);
void answerWatching(World& world);

} // namespace server
