// The shield prop: a bubble that flashes when the player is hurt.
#pragma once

#include "game/prefab/buff/BattleBuffEffect.h"

class Sprite;

class BattleShieldEffect : public BattleBuffEffect {
public:
    static constexpr int BuffId = 700102;

    BattleShieldEffect() : BattleBuffEffect("BattleShieldEffect") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void _OnPlay() override;

    std::shared_ptr<Sprite> _light;
};
