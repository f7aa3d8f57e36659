// The rules of the range, which are a picture.
#pragma once

#include "engine/Node.h"

class ShootingRuleDialog : public Node {
public:
    static std::shared_ptr<ShootingRuleDialog> Create() { return std::make_shared<ShootingRuleDialog>(); }

    ShootingRuleDialog();
};
