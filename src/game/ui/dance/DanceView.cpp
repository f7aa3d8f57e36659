#include "game/ui/dance/DanceView.h"

#include "app/manager/data/DataManager.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/tables/RoleIds.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/dance/DanceCell.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/BindTableView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {

// Room for two lines: a hero has up to six dances in use.
constexpr Size PickerSize{244, 190};
constexpr int CellsInLine = 3;

std::vector<DanceCell::Data> dancesInUse() {
    const int figure = RoleIds + BattleCaDataManager::getInstance().getUsingHeroId();
    std::vector<DanceCell::Data> dances;
    for (const record::UserRoleInfo& role : DataManager::roleList().roleList) {
        if (role.itemId != UserInfo::getEquipSkin()) continue;
        for (const record::RoleAnimation& dance : role.ownAnimations) {
            if (dance.isUsing == 1) dances.push_back({dance.animation, figure});
        }
        break;
    }
    return dances;
}

} // namespace

DanceView::DanceView() {
    keep(G_ViewManager::HoldController());
    addChild(ButtonFactory::touchFullScreenButton([this] { _OnClickClose(); }), Director::center());
    onBackKey(*this, [this] { _OnClickClose(); });
    const auto root = addChild(Node::create(), Vec2{Director::size().width - 250, 454});
    root->addChild(ButtonFactory::touchButton(PickerSize));
    root->addChild(NineSlice::create("#pb_black_rounded.png", PickerSize), {.anchor = Anchor::Center})->setOpacity(170);

    const std::vector<DanceCell::Data> dances = dancesInUse();
    if (dances.empty()) root->addChild(label("NoEmotes", Style::Note, PickerSize.width - 20));
    const auto grid = root->addChild(
        BindTableView<DanceCell::Data, DanceCell>::create(
            {.viewSize = PickerSize, .cellSize = {DanceCell::Side, DanceCell::Side}, .count = CellsInLine}),
        {.anchor = Anchor::Center});
    grid->init(
        BindArray(dances),
        [this] {
            const auto cell = DanceCell::Create();
            cell->RegisterClickCallFunc([this](int id) { _OnClickDance(id); });
            return cell;
        },
        [](DanceCell& cell, const DanceCell::Data& dance, CellPlace) { cell.SetData(dance); });
}

void DanceView::_OnClickDance(int id) {
    SendCG_SEND_EXPRESSION({std::to_string(id)});
    Destroy();
}
