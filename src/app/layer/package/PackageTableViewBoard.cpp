#include "app/layer/package/PackageTableViewBoard.h"

#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace {
constexpr float RowHeight = 135;
constexpr float ColumnWidth = 140;
constexpr float ColumnGap = 13;
constexpr float TopMargin = 10;

std::shared_ptr<Node> createEmptySign() {
    const auto ground = Sprite::create("#package_kong_bg.png");
    ground->addChild(Sprite::create("#package_kong_sp.png"), pinTo(*ground, Anchor::Center, {0, 20}));
    return column({ground, label("no_item", Style::Body.in(Palette::Silver), 400)}, 12);
}
} // namespace

PackageTableViewBoard::PackageTableViewBoard(Size viewSize, std::function<void(const Entry&)> callback)
    : _callback(std::move(callback)) {
    setSize(viewSize);
    _table =
        addChild(BindTableView<Entry, PackageItem>::create({.viewSize = viewSize,
                                                            .cellSize = {PackageItem::CellSize.width, RowHeight},
                                                            .count = static_cast<int>(viewSize.width / ColumnWidth),
                                                            .space = ColumnGap,
                                                            .top = TopMargin}));
    _table->init(
        [this] {
            const auto cell = std::make_shared<PackageItem>();
            cell->setTouchParent(_table.get());
            cell->registerOnClickPanelHandler([this](const Entry& entry) { onCellClick(entry); });
            return cell;
        },
        [](PackageItem& cell, const Entry& entry, CellPlace) { cell.setData(entry); });
    _emptySign = addChild(createEmptySign(), pinTo(*this, Anchor::Center));
    _emptySign->setVisible(false);
}

void PackageTableViewBoard::setDataSource(const Entries& list) {
    _table->setDataSource(list);
    const auto showSign = [this] { _emptySign->setVisible(_table->isEmpty()); };
    _changes = list.bind([showSign](const Entries::Change&) { showSign(); });
    showSign();
}
