// The monsters that the server sends: what each can do, and which dungeons it lives in.
#pragma once

#include <map>
#include <string_view>
#include <vector>

namespace server {

struct Species {
    enum class Role { Shooter, Charger, Boss };
    struct Ability {
        int launcherId = 0;
        float reach = 0;
        // Seconds for which the monster stands still.
        float stands = 0;
        // The attack goes straight left or right only.
        bool sideways = false;
        // One of element::Skills::Kind for a special attack.
        int skill = 0;
        // Seconds for which the monster then chases its prey while the attack goes on.
        float chases = 0;
        // The buff that shows a charge and does its damage.
        int buffId = 0;
    };

    int modelId = 0;
    Role role = Role::Shooter;
    std::vector<Ability> abilities;
};

// Dungeons that look alike and have the same inhabitants. The lists begin with the weakest.
struct Region {
    std::string_view floor;
    int lastDungeon;
    std::vector<int> shooters;
    std::vector<int> chargers;
    std::vector<int> bosses;
    // Awaits the players halfway; 0 is no boss.
    int midwayBoss = 0;
};

constexpr int TutorialBoss = 3300009, SlimeKing = 3300006;

// By model id: every monster that some room may hold.
const std::map<int, Species>& bestiary();
const Region& regionOf(int raidsId);

} // namespace server
