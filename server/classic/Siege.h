// The players' stand against waves of monsters, as the two older dungeons have it. It knows no messages.
#pragma once

#include "server/battle/Battle.h"

namespace server {

class SiegeObserver {
public:
    virtual ~SiegeObserver() = default;

    virtual void waveAnnounced(int wave, int seconds) = 0;
    virtual void waveCame(int wave, const std::vector<const Contender*>& monsters) = 0;
    virtual void waveShrank(int wave, int monsters, int left) = 0;
    virtual void siegeEnded() = 0;
};

class Siege {
public:
    static constexpr int Waves = 10;
    // In seconds.
    static constexpr double RevivalTime = 20;

    Siege(Battle& battle, SiegeObserver& observer) : _battle(battle), _observer(observer) {}

    void tick();
    void noteDeath(const Contender& who);
    int revivalsOf(const Contender& who) const;
    // Seconds until a fallen player comes back by itself; 0 for everybody else.
    double waitOf(const Contender& who) const;
    // False if the player can't be revived.
    bool revive(Contender& who);
    // The player wants no more revivals.
    void giveUp(const Contender& who);

    // The number of the present wave, or of the last one.
    int wave() const { return _wave; }
    int monsters() const { return _monsters; }
    bool playersStand() const;
    int monstersLeft() const;
    // Seconds until the next wave; nothing while one is there.
    std::optional<double> pause() const;
    bool isWon() const { return _isWon; }

private:
    static constexpr int Players = 0, Monsters = 1; // their teams

    bool haveLanded() const;
    bool isLost() const;
    void announce(double seconds);
    void send();
    void raiseFallen();
    void end(bool won);

    Battle& _battle;
    SiegeObserver& _observer;
    int _wave = 0;
    int _monsters = 0; // of this wave
    std::optional<double> _comesAt;
    int64_t _lastMonsterId = 0;
    std::map<int64_t, double> _fallen;
    std::map<int64_t, int> _revivals;
    bool _isWon = false;
};

} // namespace server
