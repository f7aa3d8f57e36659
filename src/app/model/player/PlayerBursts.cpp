// The effects that play once: gold and lightning.
#include "app/i18n/i18n.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerSounds.h"
#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr float BurstFrameTime = 0.1F;

} // namespace

void PlayerEffects::playAddGold(int number) { addGreed(1, number, 100); }

void PlayerEffects::addGreed(int effectId, int number, int z) {
    using namespace Actions;
    if (_player.Sight().isBeObserving()) playMatchEffect(_player, "effect_addGold");
    addBurst(_player, fmt::format("buff_effect_16_{}", effectId), BurstFrameTime,
             {.at = Vec2{0, 90}, .anchor = Anchor::Bottom, .z = z});
    const auto text = _player.addChild(label(ReadyText(fmt::format("{} + {}", i18n::text("gold"), number)),
                                             {24, Color{255, 215, 0}, 1, Colors::Black}),
                                       {.at = Vec2{0, 90}, .anchor = Anchor::Center, .scale = 0, .z = z});
    text->runAction(sequence({ease(Ease::BackOut, scaleTo(0.2F, 1.3F)), ease(Ease::SineOut, scaleTo(0.2F, 1)),
                              moveBy(0.3F, {0, 80}), fadeOut(1), removeSelf()}));
}

void PlayerEffects::addLighted() {
    const auto flash = _player.addChild(Sprite::create("#buff_effect_33_2_1.png"));
    addBurst(_player, "buff_effect_33_1", BurstFrameTime, {.at = Vec2{0, -30}, .anchor = Anchor::Bottom, .z = 2});
    const Animation* run = GameManager::getAnimationByName("buff_effect_33_1", BurstFrameTime);
    flash->runAction(Actions::sequence({Actions::delay(run ? run->duration() : 0), Actions::removeSelf()}));
}

void PlayerEffects::addLighting() { addBurst(_player.Body(), "buff_effect_34_1", BurstFrameTime, {.at = Vec2{0, 75}}); }

} // namespace classic
