#include "game/ui/equipment/strengthen/Furnace.h"

#include "app/i18n/i18n.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/ui/equipment/EquipmentIcon.h"

namespace {
constexpr Vec2 PicturePlace{0, 14}; // of the furnace, about the piece in its mouth
constexpr Vec2 FirePlace{0, -14};
constexpr int IconOrder = 1;
constexpr int EffectOrder = 2;

constexpr int FireCount = 7;
constexpr float FireDelay = 0.1f;
constexpr float FlashTime = FireCount * FireDelay;
constexpr float GrowTime = 0.6f;
constexpr float FadeTime = 0.2f;
constexpr float EffectTime = 1.7f;
constexpr float FrameSeconds = 0.04f;
constexpr Size FireRing{230, 132};

Action burning(std::string_view pattern, int frames, float frameTime) {
    return Actions::forever(Actions::animate(Animation::numbered(pattern, 1, frames, frameTime)));
}

Vec2 placeOnRing(int index) {
    const float turn = 2 * std::numbers::pi_v<float> * (static_cast<float>(index) / FireCount + 0.25f);
    return {FireRing.width / 2 * std::cos(turn), FireRing.height / 2 * std::sin(turn)};
}
} // namespace

Furnace::Furnace() {
    addChild(Sprite::create("bg/equip_upgrade_bg.png"), PicturePlace);
    _fire = addChild(Sprite::create("#equip_strengthen_eff3_1.png"), FirePlace);
    _fire->runAction(burning("equip_strengthen_eff3_%d.png", 11, 0.06f));
}

void Furnace::Show(const std::shared_ptr<EquipData>& equip) {
    if (_icon) std::exchange(_icon, nullptr)->removeFromParent();
    if (!equip) return;
    const auto icon = addChild(EquipmentIcon::Create(), IconOrder);
    icon->SetData(equip, false);
    icon->Disable();
    icon->RemoveGreenUp();
    _icon = icon;
}

void Furnace::Blaze(bool isWorking) { _fire->runAction(Actions::scaleTo(0.25f, isWorking ? 1.3f : 1)); }

void Furnace::Celebrate(const Success& success, std::function<void()> onArrived) {
    using namespace Actions;
    const auto stage = addChild(Node::create(), EffectOrder);
    lightFires(*stage);
    flashWord(*stage, success);
    playEffect("music_cn/effect_forge.wav");
    stage->after(FlashTime, [] { playEffect("music_cn/effect_levelup_weapon.wav"); });
    stage->after(FlashTime + GrowTime + success.swellTime, [this, onArrived = std::move(onArrived)] {
        putOutFires();
        onArrived();
    });
    stage->runAction(sequence({delay(EffectTime), removeSelf()}));
}

void Furnace::lightFires(Node& stage) {
    using namespace Actions;
    _fires.clear();
    for (int i = 0; i < FireCount; ++i) {
        const auto fire = stage.addChild(Sprite::create("#equip_strengthen_eff1_1.png"), placeOnRing(i));
        fire->setOpacity(0);
        fire->runAction(sequence({delay(FireDelay * static_cast<float>(i)), fadeIn(0.1f)}));
        fire->runAction(burning("equip_strengthen_eff1_%d.png", 10, FrameSeconds));
        _fires.emplace_back(fire);
    }
}

void Furnace::flashWord(Node& stage, const Success& success) {
    using namespace Actions;
    const auto flash = stage.addChild(Sprite::create());
    flash->setOpacity(0);
    flash->runAction(sequence({delay(FlashTime), fadeIn(0.1f)}));
    flash->runAction(sequence(
        {delay(FlashTime), Actions::animate(Animation::numbered("equip_strengthen_eff2_%d.png", 1, 11, FrameSeconds)),
         removeSelf()}));

    const auto word = stage.addChild(Sprite::create(i18n::getSpriteName(success.word)), {.scale = 0});
    word->runAction(sequence({delay(FlashTime), scaleTo(GrowTime, success.size),
                              scaleTo(success.swellTime, success.size * (success.swellTime > 0 ? 1.2f : 1))}));
    word->runAction(sequence({delay(FlashTime + GrowTime), fadeOut(FadeTime)}));
}

void Furnace::putOutFires() {
    for (size_t i = 0; i < _fires.size(); ++i) {
        if (_fires[i])
            _fires[i]->runAction(
                Actions::sequence({Actions::delay(0.04f * static_cast<float>(i)), Actions::removeSelf()}));
    }
}
