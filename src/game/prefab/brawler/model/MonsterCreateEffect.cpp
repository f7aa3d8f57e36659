#include "game/prefab/brawler/model/MonsterCreateEffect.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/data/BrawlerData.h"

namespace {
constexpr float RevealLead = 0.5f; // seconds before the end
}

void MonsterCreateEffect::AddElementCompoent(component::Element& /*elementC*/) {
    BrawlerData& monster = *Owner().Get<component::Brawler>()->data;
    _timeLeft = static_cast<float>(monster.CreateTime()) / 1000;
    monster.PushTempState(AllStateIndex::DelayShow);
    const Animation& swirl = AnimationCache::get("show_delay_effect", "show_effect_a_%d.png", 1, 8, 0.06f);
    addChild(Sprite::create(swirl.frames.front()))->runAction(Actions::forever(Actions::animate(swirl)));
}

void MonsterCreateEffect::OnUpdate(float tick, float /*dt*/) {
    BrawlerData& monster = *Owner().Get<component::Brawler>()->data;
    _timeLeft -= tick;
    if (_timeLeft <= RevealLead && !monster.HasState(AllStateIndex::Dead)) {
        monster.PushTempState(AllStateIndex::DelayShowEnd);
    }
    if (_timeLeft > 0) return;
    monster.CleanState(AllStateIndex::DelayShow);
    monster.CleanState(AllStateIndex::DelayShowEnd);
    G_SlotUtility::RemoveElement(ElementC());
}
