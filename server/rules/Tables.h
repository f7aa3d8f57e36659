// What the server needs of res/data, read once for the process. The client's own lookups are no use here: they are
// dropped at every logout.
#pragma once

#include <map>
#include <vector>

#include "game/prefab/map/info/MapLayout.h"
#include "game/tables/GameData.h"
#include "game/tables/RoleIds.h"
#include "game/tables/WeaponRows.h"
#include "game/ui/equipment/data/EquipSource.h"

namespace server {

constexpr int TutorialDungeon = 6001000;
constexpr int FirstDungeon = 6001001;
// In gold.
constexpr int RenamePrice = 200;

struct Tables {
    struct Hero {
        int power = 0;
        int hp = 0;
        int armour = 0;
        int attackSpeed = 0; // attacks in 10000 seconds
        int moveSpeed = 0;
        // Without equipment.
        int force = 0;
        // The price of the step to the next level.
        int fragmentCost = 0;
        int goldCost = 0;
        int powerOffset = 0;
        std::vector<PropertyRecord> props;

        // These come from equipment alone, as shares.
        float critical = 0;
        float criticalDamage = 0;
        float damage = 0;
        float monsterDamage = 0;
        float bossDamage = 0;
        float protection = 0;
        float coolDown = 0;
        float gold = 0;
        float lifeSteal = 0;
    };
    struct Dungeon {
        int levels = 0;
        int gunChip = 0;
        std::vector<int> awards;
    };
    struct Buff {
        double duration = 0;
        double coolDown = 0;
        int charges = 0;
        float speedFactor = 1;
    };
    struct VipStep {
        int totalPay = 0;
        // Factors on what matches pay.
        double exp = 1;
        double gold = 1;
        double seasonExp = 1;
    };
    struct Launcher {
        // A shot is worth firing within this distance.
        float reach = 450;
        bool sideways = false;
    };

    // By gun, from level 1.
    std::map<int, std::vector<Hero>> heroes;
    // How many adverts unlock a hero; 0: none do.
    std::map<int, int> unlockAdverts;
    std::map<int, Dungeon> dungeons;
    std::vector<GrowData> grows;
    // The experience at which each level of a run begins.
    std::vector<int> levelExp;
    std::map<int, Buff> buffs;
    EquipSource equips;
    std::map<int, Launcher> launchers;
    std::map<int, MapLayout> rooms;
    MapLayout hub;
    MapLayout waitingArea;
    MapLayout battleField;
    std::map<int, MapItemData> mapItems;
    // The first generation's guns, as a newcomer has them.
    std::map<int, WeaponRow> weapons;
    // The rarity of the battle camp's goods, by item type and id.
    std::map<std::pair<int, int>, int> campGoods;
    std::map<int, std::vector<int>> heroSkills;
    // By level, from 1.
    std::map<int, VipStep> vip;
    double therapyTime = 0;
    int respawnPrice = 0;
    int validateGold = 0;

    const Hero& hero(int gun, int level) const;
    Launcher launcher(int id) const;
};

const Tables& tables();
// A whole document of res/data, by its name without the ending.
Json readTable(std::string_view name);

} // namespace server
