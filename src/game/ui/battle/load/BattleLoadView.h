// The picture before a battle: the airplane over the island. Behind it the match loads.
#pragma once

#include "game/ui/ViewContext.h"

class BattleLoader;

class BattleLoadView : public ViewContext {
public:
    BattleLoadView() : ViewContext("BattleLoadView") {}

    // `args` holds the GC_SWITCH_TO_BATTLE_GROUND.
    void OnEnterContext(const ViewArgs& args) override;

private:
    void _AddPicture(int gameType);

    Weak<BattleLoader> _loader;
};
