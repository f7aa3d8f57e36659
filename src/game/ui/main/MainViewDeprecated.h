// The lobby's main view, under every other screen of the lobby: the hub's controls, the menu and the purse. It also
// shows a running search for a match, and leads into the match that is found.
#pragma once

#include "game/ui/ViewContext.h"

struct GC_SWITCH_TO_BATTLE_GROUND;

class MainViewDeprecated : public ViewContext {
public:
    MainViewDeprecated() : ViewContext("MainViewDeprecated") {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

private:
    void AddEventListener();
    void _OnMatching();
    void _OnSwitchToBattle(const GC_SWITCH_TO_BATTLE_GROUND& match);
    void _OnTransfer(bool isTaransfer);

    Weak<Node> _matchingBox;
    Weak<Node> _touchMask;
};
