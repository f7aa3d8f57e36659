#include "game/tables/RoomRandom.h"

#include <cmath>

namespace classic {

// The server takes the same steps with the same precision: don't change them.
int RoomRandom::draw(int min, int max) {
    _state = std::fmod(_state * 9301 + 49297, 233280);
    if (_state < 0) _state += 233280;
    return static_cast<int>(std::floor(min + _state / 233280 * (max - min)));
}

std::vector<PlacedItem> placeItems(std::map<int, std::vector<Rect>> points,
                                   std::vector<record::MapItemCreateEntity>& wanted, RoomRandom& random) {
    constexpr int FirstKey = 100;
    std::vector<PlacedItem> placed;
    for (record::MapItemCreateEntity& each : wanted) {
        const auto found = points.find(each.id);
        if (found == points.end()) continue;
        auto& left = found->second;
        each.num = std::min<int>(each.num, static_cast<int>(left.size()));
        for (int count = each.num; count > 0; --count) {
            const auto point = left.begin() + random.draw(0, static_cast<int>(left.size()));
            placed.push_back({each.id, FirstKey + static_cast<int>(placed.size()), *point});
            left.erase(point);
        }
    }
    return placed;
}

} // namespace classic
