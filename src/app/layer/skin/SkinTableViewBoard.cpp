#include "app/layer/skin/SkinTableViewBoard.h"

namespace {
constexpr TableLayout BoardLayout{
    .viewSize = SkinTableViewBoard::ViewSize, .cellSize = {210, 140}, .space = 40, .top = 15};
}

SkinTableViewBoard::SkinTableViewBoard(const BindArray<SkinItem::Hero>& data,
                                       std::function<void(const SkinItem::Hero&)> callback)
    : BindTableView(BoardLayout) {
    const auto createCell = [callback = std::move(callback)] {
        const auto cell = std::make_shared<SkinItem>();
        cell->registerOnClickPanelHandler(callback);
        return cell;
    };
    init(data, createCell, [](SkinItem& cell, const SkinItem::Hero& hero, CellPlace) { cell.setData(hero); });
}
