// Counts an announced bombing area down and drops its bombs. All clients draw the same places, for the server names
// only the area and the number.
#pragma once

#include "engine/Geometry.h"
#include "game/esc/system/BaseSystem.h"

namespace component {
struct BombArea;
}

class BattleBombAreaSys : public BaseSystem {
public:
    BattleBombAreaSys() : BaseSystem("BattleBombAreaSys") {}
    void OnUpdate(float tick, float dt) override;

private:
    double _Uniform(double min, double max);
    void _AddBomb(const component::BombArea& area);

    int64_t _state = 0; // of the generator
    int _updates = 0;   // since the last bomb
    int _bombsOfArea = 0;
};
