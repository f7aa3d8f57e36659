// What a battle player carries and throws.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/Geometry.h"
#include "game/esc/Component.h"

struct BattlePropDefinition;
struct GC_CREATE_GRENADE_ZONE;
struct MapItemData;

struct CarriedItem {
    int id = 0;
    int64_t key = 0; // the one it had on the ground
    int type = 0;
    int level = 0;
    int count = 0;
    const MapItemData* source = nullptr;
    int clip = 0; // the capacity that a fitted clip gives
};

namespace component {

struct EquipItems : ComponentOf<G_COMPONENT_TYPES::EQUIP_ITEMS> {
    // Of the player whom the camera follows; null while it follows the airplane, or nobody.
    static EquipItems* Followed();

    // Each replaces the one held, of the same type or the same prop id, and gives the stored record.
    CarriedItem& PickUp(const CarriedItem& item) { return map[item.type] = item; }
    CarriedItem& PickUpProp(const CarriedItem& item) { return props[item.id] = item; }
    // Null when none is held.
    CarriedItem* GetItem(int type);
    CarriedItem* GetProp(int id);
    // Tells `callFunc` if the level is new.
    void OnUpdateLv(int level);

    std::map<int, CarriedItem> map;   // by item type
    std::map<int, CarriedItem> props; // by prop id
    // Picked up, and used up, since the battle item system last ran.
    std::vector<CarriedItem> newArray;
    std::vector<CarriedItem> userArray;
    int lv = 0;
    int64_t userId = 0;
    std::function<void(int level)> callFunc;

protected:
    void OnOrphaned() override { callFunc = nullptr; }
};

struct UseProp : ComponentOf<G_COMPONENT_TYPES::USE_PROP> {
    // Notes the prop and its target, and pushes the state Throw, on which the thrower element acts.
    void Throw(const GC_CREATE_GRENADE_ZONE& data);

    const BattlePropDefinition* prop = nullptr; // null also for an unknown id
    Vec2 targerPoint;
};

} // namespace component
