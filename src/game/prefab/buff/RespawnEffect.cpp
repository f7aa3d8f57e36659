#include "game/prefab/buff/RespawnEffect.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/buff/BuffEffects.h"

namespace {

constexpr float ProtectionTime = 3;
constexpr Vec2 RespawnFlashPlace{0, 65};
constexpr int RespawnFadeTag = 1;

Animation respawnFlash() { return Animation::numbered("respawn_effect_%d.png", 0, 6, 0.05f); }

} // namespace

// Both states are forced: nothing clears them, and a player may be rescued more than once.
void RespawnEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    Owner().Get<component::StateSender>()->Push(AllStateIndex::Respawn, true);
    AddComponent<component::Delay>(ProtectionTime, [this] { _OnFinish(); });
    addChild(BuffEffects::PlayOnce(respawnFlash()), RespawnFlashPlace);
}

void RespawnEffect::_OnFinish() {
    Owner().Get<component::StateSender>()->Push(AllStateIndex::RespawnEnd, true);
    G_SlotUtility::RemoveElement(ElementC());
}

void BattleRespawnEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    _flash = addChild(Sprite::create(respawnFlash().frames.front()), RespawnFlashPlace);
    _flash->setVisible(false);
}

void BattleRespawnEffect::OnUpdateState(AllStateIndex state, bool enable) {
    using namespace Actions;
    if (state != AllStateIndex::Respawn || !enable) return;
    const auto clean = [this] { Owner().Get<component::StateSender>()->CleanState(AllStateIndex::Respawn); };
    _flash->runAction(sequence({show(), Actions::animate(respawnFlash()), hide(), call(clean)}));
}

void BattleRespawnEffect::SetOpacity(int opacity) { _flash->setOpacity(opacity); }

void BattleRespawnEffect::RunFadeTo(float duration, int opacity) {
    StopFadeTo();
    _flash->runAction(Actions::fadeTo(duration, opacity), RespawnFadeTag);
}

void BattleRespawnEffect::StopAllActions() { _flash->stopAllActions(); }

void BattleRespawnEffect::StopFadeTo() { _flash->stopActionByTag(RespawnFadeTag); }
