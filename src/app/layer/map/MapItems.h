// The items on the ground. Only those near the camera have nodes. The local player takes most things by walking over
// them, is offered guns, and opens boxes by standing at them.
#pragma once

#include <map>
#include <set>

#include "app/layer/map/MapPart.h"
#include "app/messages_cn/MatchRecords.h"

struct GC_ADD_ITEMS;
struct GC_REMOVE_ITEM;
struct INIT_MAP_ALL_ITEMS;

namespace classic {

class ItemNode;

class MapItems : public MapPart {
public:
    using MapPart::MapPart;

    void Listen() override;
    void Clear() override { _itemNodes.clear(); }
    void updateItemData(const Player& followed);
    void updateItem(const Player& followed);
    // Takes an opened box off the map's items, and returns it; null if it isn't in view.
    std::shared_ptr<ItemNode> takeBox(int key);

    static bool judgeItemIsCanbePickup(const Player& player, const ItemNode& item);

private:
    void receiveAllItems(const INIT_MAP_ALL_ITEMS& items);
    void receiveAddItems(const GC_ADD_ITEMS& items);
    void receiveRemoveItem(const GC_REMOVE_ITEM& item);
    std::shared_ptr<ItemNode> addNode(const record::MapItem& item);
    void pickUp(const Player& self, ItemNode& item) const;

    std::map<int, std::shared_ptr<ItemNode>> _itemNodes; // by key, like the others
    std::set<int> _known;
    std::set<int> _landed;
    std::set<int> _opened;
    std::set<int> _removedItemNodes;
};

} // namespace classic
