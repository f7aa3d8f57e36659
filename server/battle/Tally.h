// A count that server and clients keep of the same changes, to find out whether a client has missed one.
#pragma once

#include <deque>

#include "engine/Clock.h"

namespace server {

class Tally {
public:
    explicit Tally(int start) : _now(start) {}

    int now() const { return _now; }
    void grow(int by = 1) {
        _past.push_back({Clock::now(), _now});
        _now += by;
        while (_past.front().until < Clock::now() - Latency) _past.pop_front();
    }
    // Whether a client's report is right. It may be as old as the changes still on their way, and is a Short.
    bool fits(int reported) const {
        const auto isMeant = [reported](int count) {
            return static_cast<int16_t>(count) == static_cast<int16_t>(reported);
        };
        for (const Past& past : _past) {
            if (past.until >= Clock::now() - Latency && isMeant(past.count)) return true;
        }
        return isMeant(_now);
    }

private:
    static constexpr double Latency = 0.4;
    struct Past {
        double until;
        int count;
    };

    int _now;
    std::deque<Past> _past;
};

} // namespace server
