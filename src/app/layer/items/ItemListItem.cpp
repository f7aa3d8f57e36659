#include "app/layer/items/ItemListItem.h"

#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace {
constexpr float NameHeight = 26;
constexpr float CardNameWidth = 107;
} // namespace

ItemListItem::ItemListItem() {
    const auto face = Node::create(CardSize);
    const Vec2 centre = CardSize.center();
    face->addChild(Sprite::create("#skin_normal.png"), centre);
    _picture = face->addChild(Sprite::create(), {.at = Vec2{centre.x, CardSize.height * 0.6f}, .scale = 0.66f});
    face->addChild(Sprite::create("#skin_bottom.png"), Vec2{centre.x, NameHeight})->setFlippedY(true);
    _name = face->addChild(label("", Style::Body, CardNameWidth),
                           {.at = Vec2{centre.x, NameHeight}, .anchor = Anchor::Center});
    _selection = face->addChild(Sprite::create("#skin_selected.png"), centre);
    initNode(face);
    setEnableScroll(true);
    registerControlEventHandler([this] {
        if (_panelHandler && _data) _panelHandler(_data);
    });
}

void ItemListItem::setData(const Item& item) {
    if (!item) return;
    _data = item;
    _picture->setPicture(fmt::format("#weapon_{}_img.png", item->itemId));
    _name->setMyString(item->name);
    _link = item->isSelect.watch([this](bool isSelect) { setSelect(isSelect); });
    setName(fmt::format("item{}", item->itemId));
}

void ItemListItem::setSelect(bool isSelect) { _selection->setVisible(isSelect); }
