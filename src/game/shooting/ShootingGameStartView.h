// A still picture of a duel, with the way to the rules.
#pragma once

#include "engine/Node.h"

class ShootingGameStartView : public Node {
public:
    static std::shared_ptr<ShootingGameStartView> Create() { return std::make_shared<ShootingGameStartView>(); }

    ShootingGameStartView();

private:
    void _AddRuleButton();
};
