// Searches for a match, the way into it and back into it, and its result until the player has left the room.
#pragma once

#include "server/battle/BattleRoom.h"
#include "server/classic/ClassicRoom.h"
#include "server/dungeon/Run.h"

struct CG_CHANGE_MATCH_MODLE;
struct CG_MATCH_MAKING;
struct CG_WATCH_ADV_BATTLE_REWARD;
struct CG_WATCH_BATTLE;

namespace server {

class Matches {
public:
    struct Search {
        // The leader first.
        std::vector<Player*> players;
        int mode = 0;
        // 0 for a battle.
        int raidsId = 0;
        // Searched for from the first generation's lobby.
        bool isClassic = false;
        bool needsPartner = false;
        double since = 0;
    };

    explicit Matches(World& world);

    void tick();
    // The player's session has ended.
    void forget(Player& player);
    // For the whole team.
    void cancelSearch(Player& player);
    // These are null outside such a match.
    Match* matchOf(const Player& player);
    Run* runOf(const Player& player) { return dynamic_cast<Run*>(matchOf(player)); }
    BattleRoom* battleOf(const Player& player) { return dynamic_cast<BattleRoom*>(matchOf(player)); }
    ClassicRoom* classicOf(const Player& player) { return dynamic_cast<ClassicRoom*>(matchOf(player)); }
    // Neither in a match nor reading its result, where no invitation is seen.
    bool isHome(const Player& player);
    // Whether the player is in the first generation's lobby, or came from there. A computer player counts as being
    // where its partner is.
    bool isClassicPlayer(const Player& player) const;
    // Null unless the player, or the player's team, is searching.
    Search* searchOf(const Player& player);
    // The oldest search for a dungeon that lacks a partner.
    const Search* waitingForPartner() const;

    // --- Watching.cpp
    // The first generation's matches that others can watch; if there is none, one of computer players begins.
    std::vector<ClassicRoom*> classicShows();
    // Where that player can be watched now; null if nowhere.
    ClassicRoom* showOf(int64_t userId);
    // Gives the player the key to a match of others. False when it can't be watched, or the player is busy.
    bool invite(Player& watcher, int roomId, int64_t watchedId);

private:
    // A player's place in a match. It outlives a dungeon run, for the result.
    struct Seat {
        // Proves who the player is on a reopened link.
        std::string secondKey;
        // The login with which the player was last called in.
        std::string token;
        // When to send the start data at the latest, and then the roster. Empty once they are sent.
        std::optional<double> startAt;
        std::optional<double> rosterAt;
        // When the client was last sent the start data.
        std::optional<double> begunAt;
        std::optional<GC_PVE_GAME_OVER> result;
        bool multiplied = false;
    };

    struct Invitation {
        int roomId = 0;
        int64_t watchedId = 0;
    };

    // Both generations' clients send the same searches. Requests that only one of them sends show which one is open.
    void noteLobbies();
    // Whether the player has an open match of one generation, but the lobby of the other, which can't show it.
    bool isLost(Player& player);
    // Null for a player who is at home.
    Seat* seatOf(const Player& player);
    void openRoom(const Search& search);

    // --- Searches.
    void answerSearches();
    void search(Player& player, const CG_MATCH_MAKING& request);
    // Why the players can't begin now, as a text key; empty when they can. `seeker` is the one who asks.
    std::string refusalOf(const Search& wish, const Player& seeker);
    bool hasGone(const Player& player) const;
    void changeMode(Player& player, const CG_CHANGE_MATCH_MODLE& request);
    void joinSearches();
    void begin(const Search& search);
    bool joinBattle(const Search& search);

    // --- The way into a match, and back into it.
    void answerEntries();
    // A player who comes into a lobby goes on to the match or search that is still open.
    void leadBack(Player& player);
    void callIn(Player& player);
    void usher(Player& player, Seat& seat);
    void dropDeserted();

    // --- The result, and the way home.
    void answerResults();
    void leaveRoom(Player& player);
    void multiplyReward(Player& player, const CG_WATCH_ADV_BATTLE_REWARD& request);

    // --- Watching.cpp
    // An invited player takes the seat with the link that the key opens.
    void admit(Player& watcher, const CG_WATCH_BATTLE& request);
    // A player who only watches is free to do something else.
    void endWatching(Player& player);

    World& _world;
    std::list<Search> _searches;
    std::list<std::unique_ptr<Match>> _matches;
    std::map<int64_t, Seat> _seats;
    std::map<int64_t, Invitation> _invitations;
    std::set<int64_t> _classicPlayers;
    int _lastRoomId = 0;
};

} // namespace server
