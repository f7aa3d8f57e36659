// The speed shoes: a gust at the feet, behind the player.
#pragma once

#include "game/prefab/buff/BattleBuffEffect.h"

class Sprite;

class BattleSpeedUpShoes : public BattleBuffEffect {
public:
    static constexpr int BuffId = 700113;

    BattleSpeedUpShoes() : BattleBuffEffect("BattleSpeedUpShoes") {}

    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void _OnPlay() override;

    std::shared_ptr<Sprite> _effect;
};
