// Creates the items on the map: a body for the physics world, and a picture while the item is in view.
// Nothing that runs uses it: `MapItems` shows what lies there.
#pragma once

#include "app/game/Entity.h"
#include "app/game/prefab/map/items/ItemLogic.h"

namespace classic {

class ItemNode;

namespace MapItemFactory {

ItemLogic::ItemTypes GetItemTypeById(int id);
// Also stores the picture in the component.
std::shared_ptr<ItemNode> CreateItemPrefab(StaticComponents::MapItem& item);
// An air drop is announced to the minimap, and always in view.
std::shared_ptr<EntityBody> CreateItemBody(const record::MapItem& item);

} // namespace MapItemFactory

} // namespace classic
