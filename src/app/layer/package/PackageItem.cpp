#include "app/layer/package/PackageItem.h"

#include "app/ui/ItemIcons.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"

PackageItem::PackageItem() {
    const auto face = Node::create(CellSize);
    const Vec2 centre = CellSize.center();
    face->addChild(Sprite::create("#ui_item_bg.png"), centre);
    _icon = face->addChild(Sprite::create(), {.at = centre, .scale = IconScale});
    _count = face->addChild(label("", {18, Colors::White, 2, Colors::Black}, CellSize.width - 24),
                            pinTo(*face, Anchor::BottomRight, {14, 10}));
    _selection = face->addChild(Sprite::create("#package_select.png"), centre);
    initNode(face);
    setEnableScroll(true);
    registerControlEventHandler([this] {
        if (_panelHandler && _data) _panelHandler(_data);
    });
}

void PackageItem::setData(const Entry& entry) {
    if (!entry) return;
    _data = entry;
    _links.clear();
    updateIconSpriteById(*_icon, entry->id.get());
    _links += entry->isSelect.watch([this](bool isSelect) { setSelect(isSelect); });
    _links += entry->count.watch([this](int count) { setCount(count); });
    setName(fmt::format("item{}", entry->id.get()));
}

void PackageItem::setSelect(bool isSelect) { _selection->setVisible(isSelect); }

void PackageItem::setCount(int count) { _count->setMyString(count); }
