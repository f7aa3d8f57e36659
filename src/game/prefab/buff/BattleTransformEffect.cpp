#include "game/prefab/buff/BattleTransformEffect.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/GameObject.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "game/prefab/buff/BuffEffects.h"

namespace {

constexpr int DisguiseFadeTag = 1;

std::string disguisePicture(int index) {
    std::string picture = fmt::format("#battle_change{}.png", index);
    if (Pictures::find(picture)) return picture;
    logInfo("[BattleTransformEffect] there is no disguise {}", index);
    return "#battle_change1.png";
}

} // namespace

void BattleTransformEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    BuffEffects::FinishWith(elementC.data, *this);
    auto& stateC = *Owner().Get<component::StateSender>();
    stateC.Push(AllStateIndex::Transform);
    _AddEffect(Data<element::BuffEffect>().buff->ServerValue(), elementC.slot->opacity);
    setVisible(stateC.HasState(AllStateIndex::ViewShow));
}

// A player who can't be seen changes without smoke or sound.
void BattleTransformEffect::_AddEffect(int index, int opacity) {
    using namespace Actions;
    constexpr float HearingRange = 700;
    _changeItem = addChild(Sprite::create(disguisePicture(index)), {.at = Vec2{0, -5}, .anchor = Anchor::Bottom});
    _changeItem->setOpacity(0);
    if (opacity <= 0) return;
    if (GameObject* game = GameObject::Current()) {
        game->PlayNearlyAudio("music/battle/effect_smoke.wav", Owner().Get<component::Point>()->Get(), HearingRange);
    }
    addChild(BuffEffects::PlayOnce(Animation::numbered("battle_buf5_%d.png", 1, 9, 0.04f)),
             {.at = Vec2{0, -10}, .anchor = Anchor::Bottom});
    _changeItem->runAction(sequence({delay(0.2f), fadeTo(0.1f, opacity)}));
}

void BattleTransformEffect::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::ViewShow) setVisible(enable);
    if (state == AllStateIndex::Dead && enable) setVisible(false);
}

void BattleTransformEffect::_OnFinish() {
    Owner().Get<component::StateSender>()->CleanState(AllStateIndex::Transform);
    G_SlotUtility::RemoveElement(ElementC());
}

void BattleTransformEffect::SetOpacity(int opacity) { _changeItem->setOpacity(opacity); }

void BattleTransformEffect::RunFadeTo(float duration, int opacity) {
    StopFadeTo();
    _changeItem->runAction(Actions::fadeTo(duration, opacity), DisguiseFadeTag);
}

void BattleTransformEffect::StopAllActions() { _changeItem->stopAllActions(); }

void BattleTransformEffect::StopFadeTo() { _changeItem->stopActionByTag(DisguiseFadeTag); }
