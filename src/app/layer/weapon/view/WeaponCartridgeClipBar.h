// A row with the number of bullets that a weapon's clip holds. Placed by its center.
#pragma once

#include "engine/Node.h"

class UIBMLabel;

class WeaponCartridgeClipBar : public Node {
public:
    static std::shared_ptr<WeaponCartridgeClipBar> Create() { return std::make_shared<WeaponCartridgeClipBar>(); }

    WeaponCartridgeClipBar();

    void SetNumber(int value);

private:
    std::shared_ptr<UIBMLabel> _number;
};
