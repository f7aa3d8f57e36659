// Turns the item lists of the running map into ground items, a few in each update, and tells them what the followed
// player can still pick up.
#pragma once

#include "game/esc/system/BaseSystem.h"

struct CarriedItem;
struct GroundItem;
namespace component {
struct EquipItems;
struct MapItems;
} // namespace component

class BattleItemsSystem : public BaseSystem {
public:
    BattleItemsSystem() : BaseSystem("BattleItemsSystem") {}
    void OnUpdate(float tick, float dt) override;

private:
    void _Place(component::MapItems& itemsC, const GroundItem& item, component::EquipItems* heldC);
    void _Remove(component::MapItems& itemsC, int64_t key);
    void _Refresh(const component::MapItems& itemsC, const CarriedItem& held);
};
