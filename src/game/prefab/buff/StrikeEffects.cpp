#include "game/prefab/buff/StrikeEffects.h"

#include <algorithm>

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/buff/BuffEffects.h"

namespace {

struct PropExplosion {
    int id;
    std::string_view frames;
    int count;
    float height;
};
constexpr PropExplosion PropExplosions[] = {
    {element::InjuredEffect::Cyclone, "explosion_cyclone_%d.png", 9, 30},
    {element::InjuredEffect::Burn, "explosion_firing_%d.png", 9, 30},
    {element::InjuredEffect::Frozen, "explosion_frozen_%d.png", 7, 20},
    {element::InjuredEffect::Electric, "explosion_electric_%d.png", 8, 70},
};

} // namespace

void PropExplosionEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    const auto& explosion = *std::ranges::find(PropExplosions, Data<element::InjuredEffect>().id, &PropExplosion::id);
    const Animation frames = Animation::numbered(explosion.frames, 1, explosion.count, 0.04f);
    addChild(BuffEffects::PlayOnce(frames), Vec2{0, explosion.height});
    after(frames.duration(), [this] { _OnFinish(); });
}

void PropExplosionEffect::_OnFinish() { G_SlotUtility::RemoveElement(ElementC()); }

void FlashLightedEffect::AddElementCompoent(component::Element& elementC) {
    using namespace Actions;
    elementC.sleeping = true;
    const auto glow = addChild(Sprite::create("#battle_buf3_b.png"), {.scale = 0.3f});
    glow->setOpacity(0);
    glow->runAction(sequence({delay(0.15f), fadeTo(0, 255), scaleTo(0.1f, 1), fadeTo(0, 0)}));
    const Animation bolt = Animation::numbered("battle_buf3_%d.png", 1, 8, 0.04f);
    addChild(BuffEffects::PlayOnce(bolt), {.at = Vec2{32, -43}, .anchor = Anchor::Bottom});
    after(bolt.duration(), [this] { _OnFinish(); });
}

void FlashLightedEffect::_OnFinish() { G_SlotUtility::RemoveElement(ElementC()); }
