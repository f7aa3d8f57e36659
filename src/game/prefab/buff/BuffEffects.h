// What the elements that show a buff have in common, and the frame animations of all effects on a brawler.
#pragma once

#include "game/esc/BaseElement.h"
#include "game/prefab/brawler/data/BrawlerData.h"

class Sprite;
struct Animation;

namespace BuffEffects {

// The end of the buff in `data` will call the effect's _OnFinish, if the effect is still there.
void FinishWith(const ElementData& data, BaseElement& effect);
BrawlerData& OwnerData(const BaseElement& effect);
// Fades the whole brawler, from 0 to 1.
void FadeOwnerTo(const BaseElement& effect, float share);

std::shared_ptr<Sprite> PlayForever(const Animation& frames);
// Removes itself after the last frame.
std::shared_ptr<Sprite> PlayOnce(const Animation& frames);

} // namespace BuffEffects
