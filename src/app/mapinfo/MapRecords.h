// What lies on a map of the first generation's match. Places are map points, rectangles start at their lower left.
#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/Geometry.h"

namespace classic {

// A piece of scenery that stands among the players.
struct DynamicRecord {
    std::string id; // its picture
    Rect box;       // what it covers
    Vec2 position;  // the lower-left corner that it is turned about
    bool isFlippedX = false;
    bool isFlippedY = false;
    float angle = 0; // degrees, clockwise
    int tag = 0;
    int zorder = 0;
};

struct HouseRecord {
    int id = 0;
    std::vector<Rect> box;  // its floor
    std::vector<Vec2> roof; // tiles

    // The row of its southernmost tile.
    float LastRow() const { return roof.empty() ? 0 : std::ranges::max(roof, {}, &Vec2::y).y; }
};

// A trap. Its name, "<type>_<id>_<direction>", names it on the wire.
struct TrapRecord {
    std::string name;
    Rect box;
    Vec2 pos; // where its picture stands
};

// A board of the waiting area that explains an item.
struct GuideProp {
    int id = 0;
    int type = 0; // 1 shows an item, others a hint
    int prop = 0;
    Rect box;
    bool isShow = false;
};

// The key of a grass tile: its column and row in one number.
constexpr uint32_t GrassKey(int column, int row) {
    return static_cast<uint32_t>(column) << 20 | static_cast<uint32_t>(row);
}
constexpr Vec2 TileOfGrass(uint32_t key) { return {key >> 20, key & 0xFFFFF}; }

// The content of a map's table, res/data/map/<kind>_<id>.json.
struct MapData {
    std::vector<DynamicRecord> spriteList;
    std::vector<Rect> boxList;      // stop players and bullets
    std::vector<Rect> riverBoxList; // stop players
    std::vector<HouseRecord> houseList;
    std::map<uint32_t, int> grassList; // by GrassKey: its kind, 2 the yellow one
};

} // namespace classic
