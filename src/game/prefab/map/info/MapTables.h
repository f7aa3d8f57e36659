// The layouts of all maps, read from res/data/map at their first use. They never change, so a room that appears twice
// has the same layout. They exist until the next return to the loading scene.
#pragma once

#include <map>

#include "game/prefab/map/info/MapLayout.h"

class Json;

namespace MapTables {

constexpr int WaitingArea = 1000;
constexpr int BattleField = 1001;
// Where players come into the hub.
constexpr Vec2 HubEntrance{928, 655};

// A dungeon room or a battle map. Returns null and logs a line for an unknown id.
const MapLayout* Layout(int id);
// The pictures of a battle map. Returns null and logs a line for any other id.
const MapImageTable* Images(int id);
const std::map<int, MapLayout>& Rooms();

// Reads the JSON of a battle map or the hub. The local server uses it directly, because it has no modules.
MapLayout LayoutOf(const Json& file);

// The hub. If a file is missing, these are empty and a line is logged.
const MapLayout& map_main();
const HubCollision& main_collision();

} // namespace MapTables
