// A stack of flags or battle props in the camp. A tap puts a flag in use; a prop is only looked at.
#pragma once

#include "game/ui/BattleCampsite/BattleCaCell.h"

class Sprite;

class BattleCaGoodsCell : public BattleCaCell {
public:
    static std::shared_ptr<BattleCaGoodsCell> Create() { return std::make_shared<BattleCaGoodsCell>(); }

    BattleCaGoodsCell();

private:
    void showItem() override;
    void choose() override;

    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<UILanguageLabel> _number;
};
