// The card of one privilege.
#pragma once

#include "app/layer/vip/data/VipDefinition.h"
#include "engine/Node.h"

class UILanguageLabel;

class VipPrivilegeItem : public Node {
public:
    VipPrivilegeItem();

    void setData(const VipDefinition::Privilege& privilege);

private:
    std::shared_ptr<UILanguageLabel> _title;
    std::shared_ptr<Node> _icon;
};
