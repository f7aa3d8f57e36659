// Makes what lies on the map: a body for the physics world, and for as long as it is in view a picture.
// Nothing that runs uses it: `MapItems` shows what lies there.
#pragma once

#include "app/game/Entity.h"
#include "app/game/prefab/map/items/ItemLogic.h"

namespace classic {

class ItemNode;

namespace MapItemFactory {

ItemLogic::ItemTypes GetItemTypeById(int id);
// The component notes its picture.
std::shared_ptr<ItemNode> CreateItemPrefab(StaticComponents::MapItem& item);
// An air drop is announced to the minimap, and always in view.
std::shared_ptr<EntityBody> CreateItemBody(const record::MapItem& item);

} // namespace MapItemFactory

} // namespace classic
