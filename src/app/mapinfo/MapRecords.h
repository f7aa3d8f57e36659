// What lies on a map of the first generation's match. Places are map points, rectangles start at their lower left.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/Geometry.h"

namespace classic {

// A piece of scenery that stands among the players.
struct DynamicRecord {
    std::string id; // its picture
    Rect box;       // as it is drawn unturned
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
};

// A trap. Its name, "<type>_<id>_<direction>", names it on the wire.
struct MapTrap {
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
    Vec2 centre() const { return {box.x + box.width / 2, box.y + box.height / 2}; }
    bool isShow = false;
};

// An item that every client has put on the field alike.
struct PlacedItem {
    int id = 0;
    int key = 0; // from 100 up
    int level = 1;
    Rect box;
};

// What a map's table says, res/data/map/<kind>_<id>.json.
struct MapData {
    std::vector<DynamicRecord> spriteList;
    std::vector<Rect> boxList;      // stop players and bullets
    std::vector<Rect> riverBoxList; // stop players
    std::vector<HouseRecord> houseList;
    std::map<uint32_t, int> grassList; // column << 20 | row: its kind, 2 the yellow one
};

} // namespace classic
