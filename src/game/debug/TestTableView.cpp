#include "game/debug/TestTableView.h"

#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "varogame/BackKey.h"
#include "varogame/BindTableView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {

constexpr Size BoardSize{560, 420};
constexpr Size RowSize{520, 34};

using CampRow = BindTableView<BattleCaItem, UILanguageLabel>;

void showCampItem(UILanguageLabel& line, const BattleCaItem& item, CellPlace) {
    line.setMyString(
        fmt::format("{}  x{}  {}{}", item->goodsId, item->number.get(), item->name, item->isUsing.get() ? "  *" : ""));
}

} // namespace

TestTableView::TestTableView() {
    setSize(BoardSize);
    setAnchor(Anchor::Center);
    setPosition(Director::center());
    addChild(ButtonFactory::touchButton(BoardSize), BoardSize.center());
    addChild(NineSlice::create("#main_panel.png", BoardSize), BoardSize.center());

    const BattleCaDataManager& camp = BattleCaDataManager::getInstance();
    BindArray<BattleCaItem> all;
    for (const auto* list :
         {&camp.getSkinArray(), &camp.getEqupeArray(), &camp.getFlagArray(), &camp.getGoodsArray()}) {
        for (const BattleCaItem& item : *list) all.push(item);
    }
    const auto table = CampRow::create({.viewSize = {RowSize.width, BoardSize.height - 110}, .cellSize = RowSize});
    table->init(
        all, [] { return label("", Style::Note, RowSize.width); }, showCampItem);
    addChild(table, Vec2{20, 90});
    addChild(ButtonFactory::createNormalYellowLabelButton(Size{200, 60}, "ok", [this] { removeFromParent(); }),
             pinTo(*this, Anchor::Bottom, {0, 16}));
    onBackKey(*this, [this] { removeFromParent(); });
}
