// The result of a dungeon run: how far it went, what each player did, the loot, and the way back to the lobby.
#pragma once

#include "game/ui/ViewContext.h"

class GameOverView : public ViewContext {
public:
    GameOverView() : ViewContext("GameOverView") {}

    // Shows the game object's result.
    void OnEnterContext(const ViewArgs& args) override;
};
