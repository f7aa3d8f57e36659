// The traps that belong to a map of the first generation. Clients show them and tell when their player touches one;
// this class sets them off and knows what they do.
#pragma once

#include <map>
#include <set>

#include "app/mapinfo/MapRecords.h"

namespace server {

class Traps {
public:
    struct Kind {
        std::string_view name;
        int damage = 0;
        // Seconds between two eruptions; 0: it is always on.
        double pace = 0;
        bool holds = false;
    };

    explicit Traps(const std::vector<classic::TrapRecord>& traps) : _traps(traps) {}

    // The names of the traps that go off now near one of these players.
    std::vector<std::string> tick(const std::vector<Vec2>& players);
    // What this trap does to a player at this place; null if it can't have caught anybody.
    const Kind* touch(const std::string& name, int64_t userId, Vec2 at);

private:
    static const Kind* kindOf(const std::string& name);

    const std::vector<classic::TrapRecord>& _traps;
    double _lastTick = 0;
    std::map<std::pair<std::string, int64_t>, double> _touched;
    // Traps that catch only once, and have done so.
    std::set<std::string> _sprung;
};

} // namespace server
