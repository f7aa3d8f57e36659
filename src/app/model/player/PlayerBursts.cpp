// The effects that play once: gold and lightning.
#include "app/i18n/i18n.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerSounds.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "varogame/Look.h"

namespace classic {
namespace {

void playOnce(Sprite& sprite, std::string_view name) {
    using namespace Actions;
    const Animation* run = GameManager::getAnimationByName(name, 0.1F);
    sprite.runAction(run ? sequence({animate(*run), removeSelf()}) : removeSelf());
}

} // namespace

void PlayerEffects::playAddGold(int number) { addGreed(1, number, 100); }

void PlayerEffects::addGreed(int effectId, int number, int z) {
    using namespace Actions;
    if (_player.Sight().isBeObserving()) playMatchEffect(_player, "effect_addGold");
    const Placement place{.at = Vec2{0, 90}, .anchor = Anchor::Bottom, .z = z};
    playOnce(*_player.addChild(Sprite::create("#buff_effect_16_1_1.png"), place),
             fmt::format("buff_effect_16_{}", effectId));
    const auto text = _player.addChild(label(ReadyText(fmt::format("{} + {}", i18n::text("gold"), number)),
                                             {24, Color{255, 215, 0}, 1, Colors::Black}),
                                       {.at = Vec2{0, 90}, .anchor = Anchor::Center, .scale = 0, .z = z});
    text->runAction(sequence({ease(Ease::BackOut, scaleTo(0.2F, 1.3F)), ease(Ease::SineOut, scaleTo(0.2F, 1)),
                              moveBy(0.3F, {0, 80}), fadeOut(1), removeSelf()}));
}

void PlayerEffects::addLighted() {
    const auto flash = _player.addChild(Sprite::create("#buff_effect_33_2_1.png"));
    const auto bolt = _player.addChild(Sprite::create("#buff_effect_33_1_1.png"),
                                       {.at = Vec2{0, -30}, .anchor = Anchor::Bottom, .z = 2});
    playOnce(*bolt, "buff_effect_33_1");
    const Animation* run = GameManager::getAnimationByName("buff_effect_33_1", 0.1F);
    flash->runAction(Actions::sequence({Actions::delay(run ? run->duration() : 0), Actions::removeSelf()}));
}

void PlayerEffects::addLighting() {
    playOnce(*_player.Body().addChild(Sprite::create("#buff_effect_34_1_1.png"), Vec2{0, 75}), "buff_effect_34_1");
}

} // namespace classic
