#include "game/ui/equipment/EquipmentDetailPopup.h"

#include "engine/Director.h"
#include "game/ui/equipment/EquipmentDetail.h"

EquipmentDetailPopup::EquipmentDetailPopup(std::shared_ptr<EquipData> equip, float x) {
    SetName("EquipmentDetail");
    InitRoot();
    const auto panel = EquipmentDetail::Create(std::move(equip));
    panel->HideMenu();
    const float room = (Director::safeArea().width - panel->width()) / 2;
    AddToRoot(panel, {.at = Vec2{std::clamp(x, -room, room), 0}});
    _isClose = true; // for the back key
    RegisterClickSpaceHandler([this] { OnClose(); });
}
