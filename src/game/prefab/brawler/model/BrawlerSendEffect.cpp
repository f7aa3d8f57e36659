#include "game/prefab/brawler/model/BrawlerSendEffect.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/components/StateSender.h"

void BrawlerSendEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
}

void BrawlerSendEffect::OnUpdateState(AllStateIndex state, bool enable) {
    using enum AllStateIndex;
    if (enable && state == FadeOut) _Play(Animation::numbered("effect_flash_start_%d.png", 1, 4, 0.04f), FadeIn);
    if (enable && state == FadeIn) _Play(Animation::numbered("effect_flash_end_%d.png", 1, 7, 0.04f), FadeOut);
}

void BrawlerSendEffect::_Play(const Animation& frames, AllStateIndex endedState) {
    using namespace Actions;
    const auto end = [this, endedState] { Owner().Get<component::StateSender>()->CleanState(endedState); };
    addChild(Sprite::create(frames.frames.front()), {.at = Vec2{0, 40}, .scale = 0.6f})
        ->runAction(sequence({Actions::animate(frames), call(end), removeSelf()}));
}
