#include "game/ui/BattleCampsite/BattleCampsiteTable.h"

#include "engine/Sprite.h"
#include "game/ui/BattleCampsite/BattleCaEquipCell.h"
#include "game/ui/BattleCampsite/BattleCaGoodsCell.h"
#include "game/ui/BattleCampsite/BattleCaSkinCell.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
BattleCaDataManager& campData() { return BattleCaDataManager::getInstance(); }

constexpr TableLayout Heroes{{420, 590}, {207, 274}, Direction::Vertical, 2, 5, 8};
constexpr TableLayout smallCells(float height) { return {{437, height}, {142, 146}, Direction::Vertical, 3, 6, 7}; }
constexpr Vec2 RibbonPlace{34, 329};

template <class Cell>
std::shared_ptr<BattleCaCell> newCell() {
    return std::make_shared<Cell>();
}
} // namespace

std::shared_ptr<BattleCampsiteTable> BattleCampsiteTable::Create(std::function<void()> goLuckCallback) {
    return std::make_shared<BattleCampsiteTable>(std::move(goLuckCallback));
}

BattleCampsiteTable::BattleCampsiteTable(std::function<void()> goLuckCallback) {
    AddSections();
    addChild(Sprite::create("#battleCa_bg9.png"), RibbonPlace);
    _header = addChild(label("", {28}, 230), {.at = RibbonPlace + Vec2{0, 6}, .anchor = Anchor::Center});
    const auto wheel =
        ButtonFactory::createNormalYellowLabelButton({262, 81}, "rotarytablefor", std::move(goLuckCallback));
    _empty = addChild(column({label("empty", {24, Palette::Sky}), wheel}, 24), {.anchor = Anchor::Center});
    _waiting = addChild(label("PleaseWait", {24, Palette::Sky}), {.anchor = Anchor::Center});
}

void BattleCampsiteTable::AddSections() {
    const auto add = [this](ViewMode mode, const Items& items, const TableLayout& layout, float top, auto createCell) {
        const auto grid = addChild(Grid::create(layout), {.at = Vec2{0, top}, .anchor = Anchor::Top});
        grid->init(items, createCell,
                   [](BattleCaCell& cell, const BattleCaItem& item, CellPlace) { cell.SetUI(item); });
        _sections.push_back({mode, items, grid});
    };
    add(ViewMode::BattleCaSkin, campData().getSkinArray(), Heroes, 303, newCell<BattleCaSkinCell>);
    add(ViewMode::BattleCaEqupe, campData().getEqupeArray(), smallCells(547), 290, newCell<BattleCaEquipCell>);
    add(ViewMode::BattleCaGoods, campData().getFlagArray(), smallCells(297), 290, newCell<BattleCaGoodsCell>);
    add(ViewMode::BattleCaGoods, campData().getGoodsArray(), smallCells(186), -54, newCell<BattleCaGoodsCell>);
    _noProps = addChild(label("empty", {24, Palette::Sky}), {.at = Vec2{0, -120}, .anchor = Anchor::Center});
    _propsTitle = addChild(label("itemsinfo", {24, Colors::White, 3}), {.at = Vec2{0, -30}, .anchor = Anchor::Center});
}

void BattleCampsiteTable::AddText(ViewMode mode) {
    constexpr const char* Headers[] = {"hero_v", "parachuteskin", "flaginfo"};
    _header->setStringByKey(LocalText(Headers[static_cast<int>(mode) - 1]));
}

void BattleCampsiteTable::SetMode(ViewMode mode) {
    campData().setViewMode(mode);
    Reload();
}

void BattleCampsiteTable::Reload() {
    campData().setSelectItemDataByIndex();
    ShowLists();
    if (campData().getViewMode() == ViewMode::BattleCaSkin) MoveToItem(*_sections.front().grid);
}

void BattleCampsiteTable::Renew() {
    const BattleCaItem selected = campData().getSelectItemData().get();
    const bool isListed =
        std::ranges::any_of(_sections, [&](const Section& section) { return section.items.indexOf(selected) > 0; });
    isListed ? ShowLists() : Reload();
}

void BattleCampsiteTable::ShowLists() {
    const ViewMode mode = campData().getViewMode();
    const bool isEmpty = std::none_of(_sections.begin(), _sections.end(), [&](const Section& section) {
        return section.mode == mode && !section.items.isEmpty();
    });
    _empty->setVisible(isEmpty && campData().hasPackage());
    _waiting->setVisible(isEmpty && !campData().hasPackage());
    for (const Section& section : _sections) {
        section.grid->setVisible(!isEmpty && section.mode == mode);
    }
    const bool hasGoods = !isEmpty && mode == ViewMode::BattleCaGoods;
    _propsTitle->setVisible(hasGoods);
    _noProps->setVisible(hasGoods && campData().getGoodsArray().isEmpty());
    AddText(mode);
}

void BattleCampsiteTable::MoveToItem(Grid& heroes) {
    constexpr int InView = 4;
    const int place = campData().getSkinArray().indexOf(campData().getSelectItemData().get()) - 1;
    if (place >= InView) heroes.scrollToIndex(place);
}
