// What awaits the players in each room of a dungeon: its layout, and the monsters in their waves.
#pragma once

#include "game/prefab/map/info/MapLayout.h"
#include "server/dungeon/Bestiary.h"
#include "server/rules/World.h"

namespace server {

// The seconds that a fight against a boss lasts, unless the players have long outgrown it.
struct Stand {
    float least = 0;
    float most = 0;
};

struct MonsterPlan {
    const Species* species = nullptr;
    int hp = 0;
    int damage = 0;
    int speed = 0;
    int exp = 0;
    std::optional<Stand> stand;
};

struct RoomPlan {
    const MapLayout* layout = nullptr;
    bool isBossRoom = false;
    std::vector<std::vector<MonsterPlan>> waves;
    // The monster that a boss may summon.
    std::optional<MonsterPlan> summoned;

    std::vector<int> modelIds() const;
};

// Levels count from 1, and go on without end after the dungeon's last.
RoomPlan planRoom(int raidsId, int level, int players, const Rules& rules, Chance& chance);

} // namespace server
