// What the local player sees after dying: the cause of death and the place reached, whom the camera follows, the way
// out, and, in a solo match, a button to watch the next player.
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
