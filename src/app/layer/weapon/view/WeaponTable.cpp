#include "app/layer/weapon/view/WeaponTable.h"

#include "app/layer/guide/GuideManager.h"
#include "app/layer/guide/view/BaseGuideLayer.h"
#include "app/layer/weapon/view/WeaponCell.h"
#include "app/layer/weapon/vm/WeaponCellListVM.h"

namespace {
// The weapon that the guide has the player open.
constexpr int GuideWeapon = 10009;
constexpr float CellGap = 30;

// The guide points at the cell and then explains it. A cell that is filled later is too late for both.
void lightInGuide(WeaponCell& cell) {
    using namespace classic::GuideDefined::StepIDs;
    if (!GuideManager::IsGuideWeapon() || GetGuideInstance().NowGuide()->getStep() > Weapons_Main_Enter) return;
    for (const int step : {Weapons_Main_Select, WeaponsEquip_Detail_Up}) GuideManager::CacheWeaponNode(&cell, step);
}
} // namespace

WeaponTable::WeaponTable(float width) {
    setSize({width, Height});
    const float margin = std::max(0.f, (width - RowWidth) / 2);
    _table = addChild(std::make_shared<BindTableView<std::shared_ptr<WeaponCellVM>, WeaponCell>>(
        TableLayout{.viewSize = size(),
                    .cellSize = {WeaponCell::CellSize.width, 350},
                    .count = 3,
                    .space = CellGap,
                    .lineSpace = 31,
                    .top = 15,
                    .left = margin,
                    .right = margin}));
    const auto create = [list = Weak<Node>(_table.get())] {
        const auto cell = WeaponCell::Create();
        cell->setTouchParent(list);
        return cell;
    };
    _table->init(create, [](WeaponCell& cell, const std::shared_ptr<WeaponCellVM>& vm, CellPlace) {
        cell.SetVM(vm);
        if (vm->Id() == GuideWeapon) lightInGuide(cell);
    });
}

void WeaponTable::SetVM(const WeaponCellListVM& vm) { _table->setDataSource(vm.List()); }
