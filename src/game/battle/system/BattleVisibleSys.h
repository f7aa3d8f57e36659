// Shows the map's objects, grass and ground items that are in view, and hides the others. It looks only at the cells of
// the view grid that are on screen.
#pragma once

#include "game/esc/components/Battle.h"
#include "game/esc/system/BaseSystem.h"

class BattleVisibleSys : public BaseSystem {
public:
    BattleVisibleSys() : BaseSystem("BattleVisibleSys") {}
    void OnUpdate(float tick, float dt) override;

private:
    void _CheckCell(component::ViewGrid& grid, size_t cell, const Rect& view);
    void _HideCell(component::ViewGrid::Shown& shown);
};
