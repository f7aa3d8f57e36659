// A scroll view of ready-made items, one after the other from the top (or left), each centered across the view.
// For long lists of like cells see the kit's `BindTableView`.
#pragma once

#include "engine/ui/ScrollView.h"

class ListView : public ScrollView {
public:
    static std::shared_ptr<ListView> create(Size viewSize, float margin = 0, Direction direction = Direction::Vertical);

    ListView(Size viewSize, float margin, Direction direction);

    // An item takes as much room as its size says. Indexes count from 0.
    void pushItem(std::shared_ptr<Node> item) { insertItem(std::move(item), _items.size()); }
    // Quicker than one after the other: every change arranges the whole list anew.
    void pushItems(const std::vector<std::shared_ptr<Node>>& items);
    void insertItem(std::shared_ptr<Node> item, size_t index);
    void removeItem(size_t index);
    void removeAllItems();
    const std::vector<std::shared_ptr<Node>>& items() const { return _items; }
    // Needed after an item has changed its size.
    void arrange();

private:
    float _margin;
    std::vector<std::shared_ptr<Node>> _items;
};
