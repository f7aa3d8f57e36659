// The screen of the fight, from the airplane's start to the result. Equipment and information about the match appear
// when the local player has landed.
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
