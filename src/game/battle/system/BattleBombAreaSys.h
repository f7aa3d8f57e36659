// Counts an announced bombing area down and drops its bombs.
#pragma once

#include "game/esc/system/BaseSystem.h"
#include "game/tables/BattleBombs.h"

namespace component {
struct BombArea;
}

class BattleBombAreaSys : public BaseSystem {
public:
    BattleBombAreaSys() : BaseSystem("BattleBombAreaSys") {}
    void OnUpdate(float tick, float dt) override;

private:
    void _AddBomb(const component::BombArea& area);

    BattleBombs _bombs;
    int _updates = 0; // since the last bomb
    int _bombsOfArea = 0;
};
