// The layouts of all maps, read from res/data/map at their first use. They are constant, so a room met twice is the
// same room, and they live until the next return to the loading scene.
#pragma once

#include <map>

#include "game/prefab/map/info/MapLayout.h"

class Json;

namespace MapTables {

constexpr int WaitingArea = 1000;
constexpr int BattleField = 1001;
// Where players come into the hub.
constexpr Vec2 HubEntrance{928, 655};

// A dungeon room or a battle map. Null, and a log line, for an unknown id.
const MapLayout* Layout(int id);
// Of a battle map. Null, and a log line, for any other id.
const MapImageTable* Images(int id);
const std::map<int, MapLayout>& Rooms();

// From the JSON of a battle map or the hub, for who has no modules.
MapLayout LayoutOf(const Json& file);

// The hub. Empty, after a log line, should a file be missing.
const MapLayout& map_main();
const HubCollision& main_collision();

} // namespace MapTables
