// The privileges of one VIP level, side by side.
#pragma once

#include "app/layer/vip/data/VipLevelData.h"
#include "app/layer/vip/privilege/VipPrivilegeItem.h"
#include "varogame/BindTableView.h"

class VipPrivilegeTableView : public BindTableView<VipDefinition::Privilege, VipPrivilegeItem> {
public:
    explicit VipPrivilegeTableView(const VipLevelData::Privileges& privileges);
};
