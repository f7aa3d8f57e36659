// The picture before a dungeon run: it names the dungeon while the first room loads, then starts that room.
#pragma once

#include "game/ui/ViewContext.h"

class GameModule;
class RoomLoader;

class GameLoadView : public ViewContext {
public:
    GameLoadView() : ViewContext("GameLoadView") {}

    // `args` holds the GC_SWITCH_TO_BATTLE_GROUND.
    void OnEnterContext(const ViewArgs& args) override;

private:
    void _AddPicture(const GameModule& game);
    void _AddLentWeapon(int gunId);
    void _StartRun(GameModule& game);

    Weak<RoomLoader> _loader;
};
