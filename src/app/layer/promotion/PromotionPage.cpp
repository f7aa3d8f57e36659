#include "app/layer/promotion/PromotionPage.h"

#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "varogame/Look.h"

namespace {
constexpr Size Poster{975, 150};
constexpr Size Info{975, 175};
constexpr Size Note{975, 110};
constexpr float RowGap = 5;
constexpr float RowsPatience = 10;

std::shared_ptr<Node> createCaption(std::string_view icon, const LocalText& text) {
    return row({fit(Sprite::create(icon), {40, 40}), label(text, Style::Heading.in(Palette::Lime), 800)}, 10);
}

std::shared_ptr<Node> createInfo(const LocalText& name, const LocalText& info) {
    const auto block = Node::create(Info);
    block->addChild(createCaption("#ui_promotion_info.png", name), pinTo(*block, Anchor::TopLeft, {10, 8}));
    block->addChild(paragraph(info, {18, Palette::Silver, 1}, {Info.width - 70, 66}),
                    pinTo(*block, Anchor::TopLeft, {60, 54}));
    block->addChild(createCaption("#ui_promotion_box.png", "TheRewardOfEvent"),
                    pinTo(*block, Anchor::BottomLeft, {10, 6}));
    return block;
}
} // namespace

PromotionPage::PromotionPage(Size size, const Heading& heading) {
    const Size extent = size.width > 0 ? size : PageSize;
    setSize(extent);
    _list = addChild(ScrollView::create(extent), {.at = Vec2{}, .name = "eventRows"});
    _heading = {NineSlice::create(heading.poster, Poster), createInfo(heading.name, heading.info)};
    for (const auto& part : _heading) _list->container().addChild(part);
    arrange();
}

void PromotionPage::showWaiting() {
    showNote("LoadingEvent");
    _patience = after(RowsPatience, [this] { showNote("ServerNoAnswer"); });
}

void PromotionPage::showNote(const LocalText& text) {
    stopAction(_patience);
    if (_note) _note->removeFromParent();
    _note = nullptr;
    if (!text.empty()) {
        _note = _list->container().addChild(Node::create(Note));
        _note->addChild(label(text, Style::Body.in(Palette::Silver), Note.width - 60), pinTo(*_note, Anchor::Center));
    }
    arrange();
}

void PromotionPage::setRow(int number, const PromotionRow& row) {
    if (Node* shown = rowOf(number)) return drawPromotionRow(*shown, number, row);
    const auto place = _list->container().addChild(Node::create(PromotionRow::Extent));
    place->setName(fmt::format("row{}", number));
    drawPromotionRow(*place, number, row);
    _rows.emplace_back(number, place);
    showNote({});
}

void PromotionPage::moveToEnd(int number) {
    std::ranges::stable_partition(_rows, [number](const auto& row) { return row.first != number; });
    arrange();
}

void PromotionPage::revealRow(int number) {
    const Node* row = rowOf(number);
    if (!row) return;
    const float foot = _list->container().height() - row->boundingBox().y;
    const float view = _list->distance();
    if (foot - row->height() < view || foot > view + _list->height()) _list->reveal(*row);
}

void PromotionPage::clearRows() {
    for (const auto& [number, row] : _rows) row->removeFromParent();
    _rows.clear();
    arrange();
}

Node* PromotionPage::rowOf(int number) const {
    const auto found = std::ranges::find(_rows, number, &std::pair<int, std::shared_ptr<Node>>::first);
    return found == _rows.end() ? nullptr : found->second.get();
}

void PromotionPage::arrange() {
    Nodes parts = _heading;
    for (const auto& [number, row] : _rows) parts.push_back(row);
    if (_note) parts.push_back(_note);
    _list->setContainerSize(lineUp(parts, Direction::Vertical, RowGap, width()));
}
