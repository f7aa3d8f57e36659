#include "game/prefab/buff/TrapBuffEffect.h"

#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/prefab/buff/BuffEffects.h"

void TrapBuffEffect::_OnPlay() {
    addChild(BuffEffects::PlayForever(Animation::numbered("battle_buf1_%d.png", 1, 10, 0.04f)), Vec2{0, 15});
}
