// Finds out who hides in the grass, and which of them the player's team sees. A viewer sees the tiles around it. Each
// update starts from scratch, so a brawler that stops being a viewer leaves nothing behind.
#pragma once

#include <vector>

#include "game/esc/system/BaseSystem.h"

class Entity;
namespace component {
struct MapGreen;
}

class BattleGreenSystem : public BaseSystem {
public:
    BattleGreenSystem() : BaseSystem("BattleGreenSystem") {}
    void OnUpdate(float tick, float dt) override;

private:
    struct Standing {
        int tile = 0; // its key
        Entity* brawler = nullptr;
    };

    void _Place(Entity& brawler, const component::MapGreen& green);
    void _ShowHidden();
    void _FadeTiles(component::MapGreen& green);

    // Of the present update.
    std::vector<Standing> _viewers;
    std::vector<Standing> _hidden;
    std::vector<int> _open;
};
