// The main screen of the developers' tree, with their panel. It opens the battle link and enters the match when the
// server says so, as the lobby's main menu does, and plays a short animation for a finished reward video.
#pragma once

#include "game/ui/ViewContext.h"

struct GC_BATTLE_KEY;

class MainView : public ViewContext {
public:
    MainView();

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

private:
    void _OnBattleKey(const GC_BATTLE_KEY& message);
    void _PlayReward();
};
