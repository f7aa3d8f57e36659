// The result of a battle: the place reached, what each member of the team did, and the way back to the lobby.
#pragma once

#include "game/ui/ViewContext.h"

class BattleGameOverView : public ViewContext {
public:
    BattleGameOverView() : ViewContext("BattleGameOverView") {}

    // Shows the game object's result; without one only the way out.
    void OnEnterContext(const ViewArgs& args) override;
};
