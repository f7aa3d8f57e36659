// The view of a dungeon run under way: the controls, with the info view above them. The grow-up, revive and result
// views are its children.
#pragma once

#include "game/ui/ViewContext.h"

class GameModule;

class GameView : public ViewContext {
public:
    // Seconds for which the result of a run that was given up is awaited.
    static constexpr int ResultPatience = 15;

    GameView();

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _AwaitResult(GameModule& game);

    int _secondsWaited = 0;
};
