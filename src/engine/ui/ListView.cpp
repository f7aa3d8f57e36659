#include "engine/ui/ListView.h"

std::shared_ptr<ListView> ListView::create(Size viewSize, float margin, Direction direction) {
    return std::make_shared<ListView>(viewSize, margin, direction);
}

ListView::ListView(Size viewSize, float margin, Direction direction)
    : ScrollView(viewSize, direction), _margin(margin) {}

void ListView::pushItems(const std::vector<std::shared_ptr<Node>>& items) {
    for (const auto& item : items) _items.push_back(container().addChild(item));
    arrange();
}

void ListView::insertItem(std::shared_ptr<Node> item, size_t index) {
    _items.insert(_items.begin() + std::min(index, _items.size()), container().addChild(std::move(item)));
    arrange();
}

void ListView::removeItem(size_t index) {
    if (index >= _items.size()) return;
    _items[index]->removeFromParent();
    arrange();
}

void ListView::removeAllItems() {
    for (const auto& item : std::exchange(_items, {})) item->removeFromParent();
    arrange();
}

void ListView::arrange() {
    std::erase_if(_items, [this](const auto& item) { return item->parent() != &container(); });
    setContainerSize(lineUp(_items, direction(), _margin, direction() == Direction::Vertical ? width() : height()));
}
