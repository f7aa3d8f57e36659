#include "game/prefab/buff/BattleSpeedUpShoes.h"

#include <cmath>

#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/buff/BuffEffects.h"

void BattleSpeedUpShoes::_OnPlay() {
    ElementC().sleeping = false;
    _effect = addChild(BuffEffects::PlayForever(Animation::numbered("battle_buf6_%d.png", 1, 10, 0.04f)), Vec2{0, 5});
    _effect->setScaleX(1.4f);
    OnUpdate(0, 0);
}

void BattleSpeedUpShoes::OnUpdate(float /*tick*/, float /*dt*/) {
    constexpr float Offset = 38;
    const bool isRight = std::cos(Owner().Get<component::Move>()->rad) > 0;
    _effect->setX(isRight ? -Offset : Offset);
    _effect->setFlippedX(!isRight);
}

void BattleSpeedUpShoes::OnUpdateState(AllStateIndex state, bool enable) {
    BattleBuffEffect::OnUpdateState(state, enable);
    if (state == AllStateIndex::Dying && enable) setVisible(false);
}
