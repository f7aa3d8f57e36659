#include "game/prefab/buff/BuffEffects.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"

namespace BuffEffects {

void FinishWith(const ElementData& data, BaseElement& effect) {
    data.As<element::BuffEffect>()->buff->AddCallFunc([effect = Weak<BaseElement>(&effect)] {
        if (effect && !effect->HasEnded()) effect->_OnFinish();
    });
}

BrawlerData& OwnerData(const BaseElement& effect) { return *effect.Owner().Get<component::Brawler>()->data; }

void FadeOwnerTo(const BaseElement& effect, float share) {
    component::Slot& slotC = *effect.ElementC().slot;
    G_SlotUtility::StopFadeTo(slotC);
    G_SlotUtility::RunFadeTo(slotC, 0.2f, static_cast<int>(255 * share));
}

std::shared_ptr<Sprite> PlayForever(const Animation& frames) {
    const auto sprite = Sprite::create(frames.frames.front());
    sprite->runAction(Actions::forever(Actions::animate(frames)));
    return sprite;
}

std::shared_ptr<Sprite> PlayOnce(const Animation& frames) {
    const auto sprite = Sprite::create(frames.frames.front());
    sprite->runAction(Actions::sequence({Actions::animate(frames), Actions::removeSelf()}));
    return sprite;
}

} // namespace BuffEffects
