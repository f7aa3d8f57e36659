// What a player sees after the own death: whom the camera follows, the way out, and, in a solo match, the next player.
#pragma once

#include "game/ui/ViewContext.h"

class BattleGameLookView : public ViewContext {
public:
    BattleGameLookView() : ViewContext("BattleGameLookView") {}

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _AddNamePanel();
    static void _OnExit();
};
