#include "app/layer/vip/privilege/VipPrivilegeTableView.h"

VipPrivilegeTableView::VipPrivilegeTableView(const VipLevelData::Privileges& privileges)
    : BindTableView({.viewSize = {1040, 246},
                     .cellSize = {217, 246},
                     .direction = Direction::Horizontal,
                     .space = 5,
                     .left = 15}) {
    init(
        privileges, [] { return std::make_shared<VipPrivilegeItem>(); },
        [](VipPrivilegeItem& item, const VipDefinition::Privilege& privilege, CellPlace) { item.setData(privilege); });
}
