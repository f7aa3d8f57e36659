// The monsters that the server sends, and the rooms and waves that a dungeon is made of.
#pragma once

#include "game/prefab/map/info/MapLayout.h"
#include "server/rules/World.h"

namespace server {

struct Species {
    enum class Role { Shooter, Charger, Boss };
    struct Ability {
        int launcherId = 0;
        float reach = 0;
        // Seconds for which it stands still.
        float stands = 0;
        // It goes straight left or right only.
        bool sideways = false;
        // One of element::Skills::Kind for a special attack.
        int skill = 0;
        // Seconds for which it then chases its prey, the attack going on.
        float chases = 0;
        // Of a charge, the buff that shows it and hurts.
        int buffId = 0;
    };

    int modelId = 0;
    Role role = Role::Shooter;
    std::vector<Ability> abilities;
};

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
    // What a boss may call.
    std::optional<MonsterPlan> summoned;

    std::vector<int> modelIds() const;
};

// By model id: every monster that some room may hold.
const std::map<int, Species>& bestiary();
// Levels count from 1, and go on without end after the dungeon's last.
RoomPlan planRoom(int raidsId, int level, int players, const Rules& rules, Chance& chance);

} // namespace server
