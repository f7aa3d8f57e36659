#include "game/ui/equipment/EquipmentDetailView.h"

#include "engine/Director.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/equipment/EquipmentDetail.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"

namespace {
constexpr float RightPanel = 173;
constexpr float LeftPanel = -180;
constexpr float BesideIcon = -300;

Vec2 fromMiddle(float x) { return Director::center() + Vec2{x, 0}; }

// Beside the column in which the piece is worn.
Vec2 wornPoint(int location) { return fromMiddle(location <= EquipDefined::LocationTypes::Glove ? -150 : RightPanel); }
} // namespace

void EquipmentDetailView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    const auto close = [] { ViewRoute::current().Cancel("EquipmentDetailView"); };
    Add(ButtonFactory::shade(0.4f, close), {.at = Director::center()});
    onBackKey(*Root(), close);

    const auto* shown = args.get<EquipmentDetailArgs>();
    if (!shown) return;
    if (shown->isCompare) return _ShowCompared(*shown);
    const bool worn = shown->isOperable && shown->data->IsUsed();
    const auto panel = EquipmentDetail::Create(shown->data);
    if (!shown->isOperable) panel->HideMenu();
    const float halfPanel = EquipmentDetail::FullSize.width / 2;
    const Vec2 beside{std::max(shown->from.x + BesideIcon, Director::safeArea().x + halfPanel), Director::center().y};
    _Show(panel, shown->from, worn ? wornPoint(shown->data->Location()) : beside);
}

void EquipmentDetailView::_ShowCompared(const EquipmentDetailArgs& args) {
    const int place = args.data->Location();
    const auto worn = Globe::get<EquipModule>()->GetWearEquip(place);
    _Show(EquipmentDetail::Create(args.data, worn.get()), args.from, fromMiddle(RightPanel));
    if (!worn) return;
    const auto panel = EquipmentDetail::Create(worn);
    panel->HideMenu();
    _Show(panel, wornPoint(place), fromMiddle(LeftPanel));
}

void EquipmentDetailView::_Show(const std::shared_ptr<EquipmentDetail>& panel, Vec2 from, Vec2 to) {
    panel->setPoints(from, to);
    Add(panel)->PopUp();
}
