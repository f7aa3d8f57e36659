// The clamp that holds a player.
#pragma once

#include "game/prefab/buff/BattleBuffEffect.h"

class TrapBuffEffect : public BattleBuffEffect {
public:
    static constexpr int BuffId = 700100;

    TrapBuffEffect() : BattleBuffEffect("TrapBuffEffect") {}

private:
    void _OnPlay() override;
};
