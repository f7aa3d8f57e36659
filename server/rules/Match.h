// A match as searches, links and teams see it, whatever is played in it.
#pragma once

#include "server/rules/World.h"

struct GC_SWITCH_TO_BATTLE_GROUND;

namespace server {

constexpr int SoloBattle = 3;
constexpr int PairBattle = 4;
// Only the first generation has these.
constexpr int SoloSiege = 5;
constexpr int PairSiege = 6;
constexpr int SoloDungeon = 7;
constexpr int PairDungeon = 8;

class Match {
public:
    explicit Match(int roomId) : _roomId(roomId) {}
    virtual ~Match() = default;

    // As the clients know it from the start data.
    int id() const { return _roomId; }
    virtual void tick() = 0;
    // One of the above.
    virtual int mode() const = 0;
    virtual bool has(const Player& player) const = 0;
    // If so, a player who has lost the link can come back.
    virtual bool isRunning() const { return true; }
    // Nobody is in it any more.
    virtual bool isEmpty() const = 0;

    // Without the keys.
    virtual GC_SWITCH_TO_BATTLE_GROUND startData(const Player& player) = 0;
    // For a client that doesn't ask for it.
    virtual void announceRoster(Player&) {}
    // By the player's own wish; the result counts.
    virtual void leave(Player& player) = 0;
    // The player's session has ended.
    virtual void drop(Player& player) = 0;

protected:
    const int _roomId;
};

} // namespace server
