// The lobby's main view, under every other screen of the lobby: the hub's controls, the menu and the purse. It also
// shows a running search for a match, and leads into the match that is found.
#pragma once

#include "game/ui/ViewContext.h"
#include "game/ui/main/WeChatBinding.h"

class GuideInfomationBar;
struct GC_SWITCH_TO_BATTLE_GROUND;

class MainViewDeprecated : public ViewContext {
public:
    MainViewDeprecated() : ViewContext("MainViewDeprecated") {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

    // Shows the prompt to bind the account to WeChat, which never opens by itself.
    void AddWeChatBoundID() { _binding.AddWeChatBoundID(); }
    // Enters a match of other players that the match manager knows.
    static void Spectate();

private:
    void AddEventListener();
    static void _TellNewLevel();
    void _AddStandingParts();
    void _ListenForGuides();
    void _StartStepGuide();
    void _OnMatching();
    void _OpenMail();
    void _OnSwitchToBattle(const GC_SWITCH_TO_BATTLE_GROUND& match);
    void _OnTransfer(bool isTaransfer);

    WeChatBinding _binding;
    Weak<GuideInfomationBar> _guideInfomationBar;
    Weak<Node> _guideLayerView;
    Weak<Node> _matchingBox;
    bool _isCatchingUp = false; // on a new link the server says again what it knows
    Weak<Node> _touchMask;
};
