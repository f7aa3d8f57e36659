// The catalog's grid of battle items under its heading. Positioned by its center.
#pragma once

#include "app/layer/items/ItemListItem.h"
#include "varogame/BindTableView.h"

class ItemTableViewBoard : public Node {
public:
    using Item = ItemListItem::Item;
    using Items = BindArray<Item>;
    static constexpr Size BoardSize{500, 560};

    // `callback` is called for a tapped card.
    ItemTableViewBoard(const Items& items, std::function<void(const Item&)> callback);

    void setDataSource(const Items& items);

private:
    std::shared_ptr<BindTableView<Item, ItemListItem>> _table;
    std::shared_ptr<Node> _empty;
    Connection _changes;
};
