// What the elements that show a buff have in common.
#pragma once

#include "game/esc/BaseElement.h"
#include "game/prefab/brawler/data/BrawlerData.h"

namespace BuffEffects {

// The end of the buff in `data` will call the effect's _OnFinish, if the effect is still there.
void FinishWith(const ElementData& data, BaseElement& effect);
BrawlerData& OwnerData(const BaseElement& effect);

} // namespace BuffEffects
