#include "app/layer/items/ItemTableViewBoard.h"

#include "engine/NineSlice.h"
#include "varogame/Look.h"

namespace {
constexpr TableLayout CatalogueLayout{.viewSize = {460, 450},
                                      .cellSize = {ItemListItem::CardSize.width, 146},
                                      .count = 3,
                                      .space = 15,
                                      .lineSpace = 6,
                                      .top = 3,
                                      .left = 3};
} // namespace

ItemTableViewBoard::ItemTableViewBoard(const Items& items, std::function<void(const Item&)> callback) {
    setSize(BoardSize);
    setAnchor(Anchor::Center);
    addChild(NineSlice::create("#main_panel.png", BoardSize), BoardSize.center());
    addChild(row({Sprite::create("#weapon_star.png"), label("battle_item", Style::Heading, 360)}, 10),
             pinTo(*this, Anchor::Top, {0, 24}));
    _table = addChild(BindTableView<Item, ItemListItem>::create(CatalogueLayout),
                      Vec2{(BoardSize.width - CatalogueLayout.viewSize.width) / 2, 22});
    _table->init(
        [this, callback = std::move(callback)] {
            const auto card = std::make_shared<ItemListItem>();
            card->setTouchParent(_table.get());
            card->registerOnClickPanelHandler(callback);
            return card;
        },
        [](ItemListItem& card, const Item& item, CellPlace) { card.setData(item); });
    _empty = addChild(label("no_item", Style::Body.in(Palette::Silver), 400), pinTo(*this, Anchor::Center));
    setDataSource(items);
}

void ItemTableViewBoard::setDataSource(const Items& items) {
    _table->setDataSource(items);
    const auto showEmpty = [this] { _empty->setVisible(_table->isEmpty()); };
    _changes = items.bind([showEmpty](const Items::Change&) { showEmpty(); });
    showEmpty();
}
