// The passage between two rooms: the screen darkens, the next room is built behind it, and its level begins.
#pragma once

#include "game/dungeon/GameModule.h"
#include "game/ui/ViewContext.h"

class GameNextLoadView : public ViewContext {
public:
    GameNextLoadView() : ViewContext("GameNextLoadView") {}

    // `args` holds the GC_NEXT_LEVEL, or the GC_SYN_BATTLE_ROOM for a client that has fallen behind.
    void OnEnterContext(const ViewArgs& args) override;

private:
    void _Begin(const LevelInfo& level, std::vector<InitPoint> points, bool isSyn);
};
