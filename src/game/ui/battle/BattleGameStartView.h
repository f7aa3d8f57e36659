// The fight, from the aeroplane's start to the result. What it shows of equipment and of the match appears when the own
// player has landed.
#pragma once

#include "game/ui/ViewContext.h"

class FittingIcon;
class BattleGameInfoLayer;

class BattleGameStartView : public ViewContext {
public:
    BattleGameStartView();

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _ShowAll();

    Weak<FittingIcon> _fitting;
    Weak<BattleGameInfoLayer> _info;
};
