// What a battle is played with: its two grounds, the things on them, and its figures. Each generation of the match has
// a rulebook of its own, which stays for the process.
#pragma once

#include <functional>

#include "engine/Find.h"
#include "game/prefab/map/info/Floor.h"
#include "game/tables/GameData.h"
#include "server/battle/Arms.h"
#include "server/battle/Gas.h"

namespace server {

struct Rulebook {
    struct Ground {
        const Floor* floor = nullptr;
        Size size;
    };
    struct Flight {
        float speed = 550;
        // Flown distance from which on the plane's doors are open.
        float doorsOpen = 1000;
        float halfRoute = 3400;
        int height = 1200;
        int fallSpeed = 172;
    };

    Ground waitingArea;
    Ground field;
    // The last two meet in there.
    Rect heart;
    std::vector<MapItemArea> itemAreas;
    std::function<bool(Vec2)> isInGrass = [](Vec2) { return false; };

    std::map<int, MapItemData> things;
    std::map<int, BattleGun> guns;
    std::map<int, BattlePropDefinition> props;
    Flight flight;
    Gas::Plan gas;
    // Who falls beside a partner can be helped up.
    bool hasRescue = true;
    // A box with coins in it, and what it holds; 0 where there is none.
    int goldBox = 0;
    int coins = 0;
    // What the dead had on them lies in a box, not around them.
    bool hasBoxesOfTheDead = true;
    // Who attacks or uses something is seen again.
    bool isCloakFragile = false;
    // What a hero's lightning is reported as.
    int lightning = Pan;
    // Who defeats a player can blink and heal again at once.
    bool doKillsRefresh = false;

    const BattleGun& gun(int id) const { return guns.at(id); }
    const MapItemData& thing(int id) const { return things.at(id); }
    // Null for what nobody can use.
    const BattlePropDefinition* prop(int id) const { return findIn(props, id); }
};

// The newer battle's.
const Rulebook& battleRules();

} // namespace server
