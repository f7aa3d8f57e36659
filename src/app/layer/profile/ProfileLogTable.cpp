#include "app/layer/profile/ProfileLogTable.h"

#include "engine/NineSlice.h"
#include "varogame/Look.h"

namespace {
constexpr float LogHeight = 510;
constexpr float LogRowGap = 5;
} // namespace

ProfileLogTable::ProfileLogTable(std::span<const Column> columns) : _columns(columns) {
    setSize({ProfilePageWidth, ProfilePageHeight});
    const Size header{RowWidth, ProfilePageHeight - LogHeight - 10};
    const auto strip = addChild(NineSlice::create("#profile_board.png", header),
                                Vec2{ProfilePageWidth / 2, ProfilePageHeight - header.height / 2});
    for (const Column& column : _columns)
        strip->addChild(label(column.caption, {24}, column.width), Vec2{column.at * RowWidth, header.height / 2});
    _list = addChild(ScrollView::create({RowWidth, LogHeight}), Vec2{(ProfilePageWidth - RowWidth) / 2, 0});
    showNote("PleaseWait");
}

void ProfileLogTable::showNote(const char* text) {
    _list->setContent(label(text, {18, Colors::White, 1}, RowWidth), 0.33f * LogHeight);
}

void ProfileLogTable::addCell(Node& row, size_t column, const std::shared_ptr<Node>& node) const {
    row.addChild(node, {.at = Vec2{_columns[column].at * RowWidth, row.height() / 2}, .anchor = Anchor::Center});
}

void ProfileLogTable::setRows(const Nodes& rows) {
    if (rows.empty()) return showNote("NoStats");
    _list->setContent(column(rows, LogRowGap));
}
