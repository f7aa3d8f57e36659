// What a player sees after the own death: who it was and which place that gave, whom the camera follows, the way out,
// and, in a solo match, the next player.
#pragma once

#include "game/ui/ViewContext.h"

class BattleGameLookView : public ViewContext {
public:
    BattleGameLookView() : ViewContext("BattleGameLookView") {}

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _AddNamePanel();
    void _AddFate();
    static void _OnExit();
};
