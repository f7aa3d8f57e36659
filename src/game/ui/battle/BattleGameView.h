// The root of a battle's screens, from the waiting area to the result: it holds what stays in all phases (team, chat
// and controls), the white screen of a flash bomb, and the sign of a prop that was thrown.
#pragma once

#include "game/ui/ViewContext.h"

struct GC_CREATE_GRENADE_ZONE;

class BattleGameView : public ViewContext {
public:
    // The question that the back key asks. It closes when the local player dies or the result comes.
    static constexpr std::string_view LeaveDialog = "LeaveBattleDialog";

    BattleGameView();

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

private:
    void _AddWhiteScreen();
    void _ShowWhiteScreen(bool isShow);
    void _OnThrowProp(const GC_CREATE_GRENADE_ZONE& message);

    Weak<Node> _whiteCover;
    Weak<Node> _whiteCentre;
};
