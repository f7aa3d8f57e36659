// The maps of the first generation's match, with the rules that go with them. The client reads the same files.
#pragma once

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/tilemap/TileMapData.h"
#include "server/battle/BattleObserver.h"
#include "server/battle/Rulebook.h"

namespace server {

// Seconds between two uses, as the players' records tell them.
namespace Pauses {
constexpr int Flash = 7, Heal = 5, Prop = 5;
}

struct Battlefield {
    int mapId = 0;
    MapLayout prepare;
    MapLayout fight;
    Rulebook rules;
    // Where a thing of that id may lie, in the order of the map.
    std::map<int, std::vector<Rect>> itemPoints;
    // "<kind>_<number>_<direction>" is the name of each.
    std::vector<MapObject> traps;

    // How many of each thing a match begins with.
    std::vector<record::MapItemCreateEntity> wantedItems() const;
    // The places that every client of the room gives them.
    std::vector<FieldItem> placedItems(int roomId) const;

    // 1001 or 1002. It stays for the process.
    static const Battlefield& of(int mapId);
    // Those that have files; 1001 anyway.
    static const std::vector<int>& mapIds();
};

} // namespace server
