#include "game/battle/system/BattleItemsSystem.h"

#include "game/battle/BattleGameDefined.h"
#include "game/battle/items/BattleBaseItem.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"
#include "game/utility/SceneRoots.h"

namespace ItemTypes = BattleGameDefined::ItemTypes;

namespace {

BattleBaseItem* itemOf(const Weak<BasePrefab>& prefab) { return static_cast<BattleBaseItem*>(prefab.get()); }

} // namespace

void BattleItemsSystem::OnUpdate(float, float) {
    constexpr size_t PlacedPerUpdate = 3;
    auto* itemsC = EntityManager::GetComponent<component::MapItems>();
    if (!itemsC) return;
    component::EquipItems* heldC = component::EquipItems::Followed();
    for (size_t i = 0; i < PlacedPerUpdate && !itemsC->addArray.empty(); ++i) {
        const GroundItem item = itemsC->addArray.back();
        itemsC->addArray.pop_back();
        _Place(*itemsC, item, heldC);
    }
    for (const int64_t key : std::exchange(itemsC->removeArray, {})) _Remove(*itemsC, key);
    if (!heldC) return;
    for (const CarriedItem& held : std::exchange(heldC->newArray, {})) _Refresh(*itemsC, held);
    for (const CarriedItem& held : std::exchange(heldC->userArray, {})) _Refresh(*itemsC, held);
}

void BattleItemsSystem::_Place(component::MapItems& itemsC, const GroundItem& item, component::EquipItems* heldC) {
    itemsC.itemsMap[item.key] = item;
    const auto prefab = BattleBaseItem::Create(item);
    if (!prefab) {
        return Print("prefab == nil id: {}, key: {}, type: {}, x: {}, y: {}", item.id, item.key, item.type, item.x,
                     item.y);
    }
    const CarriedItem* held = !heldC                         ? nullptr
                              : item.type == ItemTypes::Prop ? heldC->GetProp(item.id)
                                                             : heldC->GetItem(item.type);
    prefab->UpdateCanPickUp(held);
    G_Utility::AddPrefabToRoot(prefab);
    itemsC.prefabMap[item.key] = prefab;
    itemsC.prefabTypeMap[item.type][item.key] = prefab;
}

void BattleItemsSystem::_Remove(component::MapItems& itemsC, int64_t key) {
    itemsC.itemsMap.erase(key);
    const auto found = itemsC.prefabMap.extract(key);
    BattleBaseItem* item = found ? itemOf(found.mapped()) : nullptr;
    if (!item) return;
    itemsC.prefabTypeMap[item->Type()].erase(key);
    item->Destroy();
}

void BattleItemsSystem::_Refresh(const component::MapItems& itemsC, const CarriedItem& held) {
    const auto placed = itemsC.prefabTypeMap.find(held.type);
    if (placed == itemsC.prefabTypeMap.end()) return;
    for (const auto& [key, prefab] : placed->second) {
        BattleBaseItem* item = itemOf(prefab);
        // Props are counted by id, everything else by type.
        if (item && (held.type != ItemTypes::Prop || item->Id() == held.id)) item->UpdateCanPickUp(&held);
    }
}
