#include "game/prefab/map/equipment/MapEquipmentGroup.h"

#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "game/prefab/map/equipment/MapDropItem.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float LandingTime = 1.5f;

std::shared_ptr<MapDropItem> createItem(const record::MapItem& item) {
    if (item.itemType == "weapon") return MapWeapon::Create(item.id);
    if (item.itemType == "equip") return MapEquipment::Create(item.id);
    return nullptr;
}
} // namespace

MapEquipmentGroup::MapEquipmentGroup(const GC_ADD_EQUIP& data) : DropGroup(LandingTime) {
    for (const record::MapItem& item : data.items) {
        const auto node = createItem(item);
        if (!node) continue;
        const Vec2 point{item.x, item.y};
        node->Jump(point, RandomPlace(point) - point);
        G_Utility::AddPrefabToRoot(node);
        Add(node);
    }
}
