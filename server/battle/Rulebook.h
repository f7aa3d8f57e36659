// The data of a battle: its two grounds, the things on them, and its numbers. Each generation of the match has a
// rulebook of its own, which stays for the process.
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
        // The distance flown after which the plane's doors are open.
        float doorsOpen = 1000;
        float halfRoute = 3400;
        int height = 1200;
        int fallSpeed = 172;
    };

    Ground waitingArea;
    Ground field;
    // The area in which the last two players meet.
    Rect heart;
    std::vector<MapItemArea> itemAreas;
    std::function<bool(Vec2)> isInGrass = [](Vec2) { return false; };

    std::map<int, MapItemData> things;
    std::map<int, BattleGun> guns;
    std::map<int, BattlePropDefinition> props;
    Flight flight;
    Gas::Plan gas;
    // A player who falls while the partner still stands can be helped up.
    bool hasRescue = true;
    // A box with coins in it, and what it holds; 0 where there is none.
    int goldBox = 0;
    int coins = 0;
    // A dead player's things lie in a box, not on the ground.
    bool hasBoxesOfTheDead = true;
    // A cloaked player who attacks or uses something is seen again.
    bool isCloakFragile = false;
    // The weapon id with which a hero's lightning is reported.
    int lightning = Pan;
    // A player who defeats another can blink and heal again at once.
    bool doKillsRefresh = false;

    const BattleGun& gun(int id) const { return guns.at(id); }
    const MapItemData& thing(int id) const { return things.at(id); }
    // Null if nobody can use a thing of this id.
    const BattlePropDefinition* prop(int id) const { return findIn(props, id); }
};

// The rulebook of the newer battle.
const Rulebook& battleRules();

} // namespace server
