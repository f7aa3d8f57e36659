#include "app/game/prefab/map/items/MapItemFactory.h"

#include "app/events/ClassicMapEvents.h"
#include "app/manager/EventManager.h"
#include "app/prop/ItemNode.h"

namespace classic::MapItemFactory {
namespace {

using ItemLogic::ItemTypes;

struct IdRange {
    int first, last;
    ItemTypes type;
};
constexpr IdRange ItemIds[] = {
    {4004, 4004, ItemTypes::Box},                                     // the air drop
    {10001, 10320, ItemTypes::Weapon}, {4001, 4001, ItemTypes::Tool}, // the bandage
    {5019, 5029, ItemTypes::Tool},     {5001, 5018, ItemTypes::Equip}, {5034, 5078, ItemTypes::Equip},
};

constexpr Size ItemSize{60, 60};

} // namespace

ItemTypes GetItemTypeById(int id) {
    const auto* found =
        std::ranges::find_if(ItemIds, [id](const IdRange& range) { return id >= range.first && id <= range.last; });
    return found == std::end(ItemIds) ? ItemTypes::Other : found->type;
}

std::shared_ptr<ItemNode> CreateItemPrefab(StaticComponents::MapItem& item) {
    item.isAdded = true;
    const auto prefab = std::make_shared<ItemNode>(item.source);
    item.prefab = prefab;
    return prefab;
}

std::shared_ptr<EntityBody> CreateItemBody(const record::MapItem& item) {
    using namespace GameDefined;
    const auto node = std::make_shared<EntityBody>();
    node->setPosition({item.x, item.y});
    const auto body = PhysicsBody::create(PhysicsShape::box(ItemSize), {.category = CategoryBitmask::MapItem,
                                                                        .mask = ContactBitmask::OfMapItem,
                                                                        .group = Groups::MapItem,
                                                                        .layers = Layers::Self_MapItem});
    body->setStatic(true);
    node->addChild(body);
    node->GetEntity().SetPrefab(node.get());
    node->GetEntity().AddComponent(ActiveComponents::Contact{}).category = Categorys::MapItem;
    auto& mapItem = node->GetEntity().AddComponent(StaticComponents::MapItem{});
    mapItem.source = item;
    const ItemTypes type = GetItemTypeById(item.id);
    mapItem.type = static_cast<int>(type);
    if (type != ItemTypes::Box) return node;
    mapItem.always = true;
    const auto x = static_cast<float>(item.x), y = static_cast<float>(item.y);
    EventManager::dispatchEvent(DELETE_AIRDROP_AREA{x, y});
    EventManager::dispatchEvent(ADD_AIRDROP_TIP{item.key, item.id, x, y});
    return node;
}

} // namespace classic::MapItemFactory
