// The brawlers who stand in something that hurts at intervals: lava, a beam.
#pragma once

#include <vector>

#include "game/prefab/body/Body.h"

class Dwellers {
public:
    struct Dweller {
        int64_t id = 0;
        Weak<Body> body;
        int dtTemp = 0; // updates since the last hit
    };

    // A brawler who enters is hit in the next update. Bodies that don't belong to a brawler are ignored.
    void OnContact(BodyDefined::CollisionTypes type, Body& other, int interval);

    // Counts one update, and calls `hit(const Dweller&)` for each brawler who is due.
    template <class Hit>
    void Update(int interval, Hit hit) {
        std::erase_if(_inside, [](const Dweller& dweller) { return !dweller.body; });
        for (Dweller& dweller : _inside) {
            if (++dweller.dtTemp < interval) continue;
            dweller.dtTemp = 0;
            hit(dweller);
        }
    }

private:
    std::vector<Dweller> _inside;
};
