// Random draws that come out the same on the server and on every client of a room, so that nobody has to send them:
// where the items of a match lie, and where its bombs fall.
#pragma once

#include <map>
#include <vector>

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Geometry.h"

namespace classic {

class RoomRandom {
public:
    explicit RoomRandom(int roomId = 0) : _state(roomId) {}

    // A whole number from `min` up to, but not including, `max`.
    int draw(int min = 0, int max = 1);

private:
    double _state;
};

struct PlacedItem {
    int id = 0;
    int key = 0;
    Rect box;
};

// `points`: the free places by item id, in the order of the map. Lowers the counts in `wanted` to the places there are.
std::vector<PlacedItem> placeItems(std::map<int, std::vector<Rect>> points,
                                   std::vector<record::MapItemCreateEntity>& wanted, RoomRandom& random);

} // namespace classic
