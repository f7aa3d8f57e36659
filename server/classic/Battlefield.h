// The maps of the first generation's match, with the rules that go with them. The client reads the same files.
#pragma once

#include "app/mapinfo/MapRecords.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "server/battle/BattleObserver.h"
#include "server/battle/Rulebook.h"

namespace server {

// Seconds between two uses, as the players' records tell them.
namespace Pauses {
constexpr int Heal = 5, Prop = 5;
}

struct Battlefield {
    static constexpr int Island = 1001;
    static constexpr int Arena = 1002;

    int mapId = 0;
    MapLayout prepare;
    MapLayout fight;
    Rulebook rules;
    // What the clients' table calls each thing.
    std::map<int, std::string> words;
    // Where a thing of that id may lie, in the order of the map.
    std::map<int, std::vector<Rect>> itemPoints;
    std::vector<classic::TrapRecord> traps;

    std::string wordFor(int itemId) const { return words.contains(itemId) ? words.at(itemId) : "gun"; }
    // How many of each thing a match begins with.
    std::vector<record::MapItemCreateEntity> wantedItems() const;
    // These things, at the places where every client of the room puts them.
    std::vector<FieldItem> placedItems(int roomId) const;

    // The gun as it is at this level.
    static BattleGun gunAt(int id, int level);
    // Kept for the whole process.
    static const Battlefield& of(int mapId);
};

} // namespace server
