#include "game/prefab/buff/BattleShieldEffect.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"

void BattleShieldEffect::_OnPlay() {
    addChild(Sprite::create("#prop4_icon_1.png"), Vec2{0, 35});
    _light = addChild(Sprite::create("#prop4_icon_2.png"), Vec2{0, 35});
    _light->setOpacity(0);
}

void BattleShieldEffect::OnUpdateState(AllStateIndex state, bool enable) {
    BattleBuffEffect::OnUpdateState(state, enable);
    if (state != AllStateIndex::Injured || !enable || _light->runningActions() > 0) return;
    _light->runAction(Actions::sequence({Actions::fadeIn(0.1f), Actions::fadeOut(0.2f)}));
}
