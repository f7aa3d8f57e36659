// A parachute in the camp. A tap puts it in use.
#pragma once

#include "game/ui/BattleCampsite/BattleCaCell.h"

class Sprite;

class BattleCaEquipCell : public BattleCaCell {
public:
    static std::shared_ptr<BattleCaEquipCell> Create() { return std::make_shared<BattleCaEquipCell>(); }

    BattleCaEquipCell();

private:
    void showItem() override;
    void choose() override;

    std::shared_ptr<Sprite> _icon;
};
