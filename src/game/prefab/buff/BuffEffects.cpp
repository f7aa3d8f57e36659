#include "game/prefab/buff/BuffEffects.h"

#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"

namespace BuffEffects {

void FinishWith(const ElementData& data, BaseElement& effect) {
    data.As<element::BuffEffect>()->buff->AddCallFunc([effect = Weak<BaseElement>(&effect)] {
        if (effect && !effect->HasEnded()) effect->_OnFinish();
    });
}

BrawlerData& OwnerData(const BaseElement& effect) { return *effect.Owner().Get<component::Brawler>()->data; }

} // namespace BuffEffects
