#include "game/prefab/buff/FlashWhiteEffect.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/buff/BuffEffects.h"

void FlashWhiteEffect::_OnPlay() {
    if (Owner().Get<component::SelfTag>()) {
        _gunAimC = Owner().Get<component::AutoAim>();
        if (_gunAimC) _gunAimC->rad.reset();
        _SetWhiteScreen(true);
    }
    addChild(BuffEffects::PlayForever(Animation::numbered("battle_buf2_%d.png", 1, 10, 0.04f)), Vec2{0, 75});
}

void FlashWhiteEffect::_OnExit() {
    if (_isWhiteScreen) _SetWhiteScreen(false);
}

void FlashWhiteEffect::_SetWhiteScreen(bool isShow) {
    _isWhiteScreen = isShow;
    if (_gunAimC) _gunAimC->isCanAuto = !isShow;
    EventManager::dispatchEvent(BattleWhiteScreen{.isShow = isShow});
}
