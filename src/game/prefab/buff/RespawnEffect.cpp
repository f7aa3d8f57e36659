#include "game/prefab/buff/RespawnEffect.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"

namespace {
constexpr float ProtectionTime = 3;
}

// Both states are forced: nothing clears them, and a player may be rescued more than once.
void RespawnEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    Owner().Get<component::StateSender>()->Push(AllStateIndex::Respawn, true);
    AddComponent<component::Delay>(ProtectionTime, [this] { _OnFinish(); });

    const Animation flash = Animation::numbered("respawn_effect_%d.png", 0, 6, 0.05f);
    addChild(Sprite::create(flash.frames.front()), Vec2{0, 65})
        ->runAction(Actions::sequence({Actions::animate(flash), Actions::removeSelf()}));
}

void RespawnEffect::_OnFinish() {
    Owner().Get<component::StateSender>()->Push(AllStateIndex::RespawnEnd, true);
    G_SlotUtility::RemoveElement(ElementC());
}
