#include "game/prefab/buff/SpotEffects.h"

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Movement.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/overhead/HitNumber.h"
#include "game/prefab/buff/BuffEffects.h"
#include "game/utility/SceneRoots.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr float SpotPhase = 0.3f; // seconds for the movement, and again for the fade
constexpr float SpotStartScale = 1.4f, SpotEndScale = 0.6f;
} // namespace

void SpotEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    _OnPlay();
}

void SpotEffect::_Show(const std::shared_ptr<Node>& picture, Vec2 offset, float duration) {
    constexpr int InFront = 1000;
    _picture = picture;
    picture->setPosition(Owner().Get<component::Point>()->Get() + offset);
    G_Utility::AddPrefabToRoot(picture, InFront);
    after(duration, [this] { _OnFinish(); });
}

void SpotEffect::_PlayJump(const std::shared_ptr<Node>& picture) {
    _Show(picture, {}, 2 * SpotPhase);
    HitNumber::hopAside(*picture, picture->position(), SpotPhase, SpotEndScale);
}

void SpotEffect::_OnFinish() { G_SlotUtility::RemoveElement(ElementC()); }

void SpotEffect::_OnExit() {
    if (_picture) _picture->removeFromParent();
}

void AdmonitionEffect::_OnPlay() {
    const Animation spark = Animation::numbered("effect_skill2_%d.png", 0, 5, 0.02f);
    const auto sprite = BuffEffects::PlayOnce(spark);
    sprite->setScale(0.5f);
    _Show(sprite, Vec2(Random::between(-20, 20), Random::between(20, 60)), spark.duration());
}

void OnePunchKillEffect::_OnPlay() {
    constexpr std::string_view Caption = "#effect_skill4_1.png";
    const std::string localised = i18n::getSpriteName(Caption);
    const auto caption = Node::create();
    caption->setCascadeOpacity(true);
    caption->addChild(Sprite::create(localised));
    caption->addChild(Sprite::create("#effect_skill4_0.png"), Vec2{localised == Caption ? 108.0f : 168.0f, 0});
    _PlayJump(caption);
}

void OnePunchCriEffect::_OnPlay() {
    _PlayJump(
        UIBMLabel::Create({.text = HitNumber::text(Data<element::InjuredEffect>().hp, true), .font = "kill_numbers"}));
}

void AddBloodEffect::_OnPlay() {
    using namespace Actions;
    constexpr Color Green{120, 200, 114};
    const auto number = UIBMLabel::Create({.text = "+" + std::to_string(Data<element::GainEffect>().hp),
                                           .font = "sub_hp_numbers",
                                           .size = 32,
                                           .color = Green});
    number->setScale(SpotStartScale);
    _Show(number, {0, 50}, 2 * SpotPhase);
    number->runAction(scaleTo(SpotPhase, SpotEndScale));
    number->runAction(sequence({ease(Ease::CubicOut, moveBy(SpotPhase, {0, 80})), fadeOut(SpotPhase)}));
}
