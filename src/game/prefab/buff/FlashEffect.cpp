#include "game/prefab/buff/FlashEffect.h"

#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/battle/BattleFlashC.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/buff/BattleInvisibilityCloak.h"
#include "game/prefab/buff/BuffEffects.h"

namespace {

constexpr std::string_view BlinkSound = "music/battle/effect_flash.wav";

std::shared_ptr<Sprite> blinkBurst(const Animation& frames, Vec2 at, float scale) {
    auto burst = BuffEffects::PlayOnce(frames);
    burst->setPosition(at);
    burst->setScale(scale);
    return burst;
}

} // namespace

void FlashEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    keep(_FlashC().selfRuning.bind([this](int) { _OnSelf(); }));
    keep(_FlashC().otherRuning.bind([this](int) { _OnOther(); }));
}

void FlashEffect::_OnSelf() {
    _Vanish();
    after(0.08f, [this] {
        Owner().Get<component::Point>()->Set(*_FlashC().EndPoint());
        if (auto* followC = Owner().Get<component::FollowTarget>()) followC->ended.reset(); // the player is there now
    });
    after(0.09f, [this] {
        addChild(_CreateFadeOutEffect());
        _Land();
        if (auto* game = BattleGameModule::Current()) game->PlayAudio(BlinkSound);
        BuffEffects::FadeOwnerTo(*this, _Clarity());
    });
    after(0.1f, [this] { Owner().Get<component::StateSender>()->CleanState(AllStateIndex::FadeIn); });
}

void FlashEffect::_OnOther() {
    constexpr float HearingRange = 700;
    _Vanish();
    after(0.1f, [this] {
        const Vec2 point = *_FlashC().EndPoint();
        Owner().Get<component::Point>()->Set(point);
        _Land();
        if (GameObject* game = GameObject::Current()) game->PlayNearlyAudio(BlinkSound, point, HearingRange);
        // Bars and name have just begun to fade in.
        if (_Has(AllStateIndex::Invisibility)) BuffEffects::FadeOwnerTo(*this, _Clarity());
    });
    after(0.2f, [this] {
        if (!_Has(AllStateIndex::ViewShow)) return;
        addChild(_CreateFadeOutEffect());
        BuffEffects::FadeOwnerTo(*this, _Clarity());
        Owner().Get<component::StateSender>()->CleanState(AllStateIndex::FadeIn);
    });
}

void FlashEffect::_Vanish() {
    addChild(_CreateFadeInEffect());
    BuffEffects::FadeOwnerTo(*this, 0);
}

void FlashEffect::_Land() {
    auto& stateC = *Owner().Get<component::StateSender>();
    stateC.CleanState(AllStateIndex::FadeOut);
    stateC.Push(AllStateIndex::FadeIn);
}

float FlashEffect::_Clarity() const {
    constexpr float OwnSideInGrass = 0.6f;
    if (_Has(AllStateIndex::Invisibility)) return BattleInvisibilityCloak::ClarityOf(Owner());
    if (!_Has(AllStateIndex::InGrass)) return 1;
    if (Owner().Get<component::InView>()) return OwnSideInGrass;
    return _Has(AllStateIndex::InView) ? 1 : 0;
}

bool FlashEffect::_Has(AllStateIndex state) const { return Owner().Get<component::StateSender>()->HasState(state); }

BattleFlashC& FlashEffect::_FlashC() const { return *Owner().Get<BattleFlashC>(); }

std::shared_ptr<Sprite> FlashEffect::_CreateFadeInEffect() const {
    return blinkBurst(Animation::numbered("effect_flash_end_%d.png", 1, 7, 0.04f), {0, 40}, 0.6f);
}

std::shared_ptr<Sprite> FlashEffect::_CreateFadeOutEffect() const {
    return blinkBurst(Animation::numbered("effect_flash_start_%d.png", 1, 4, 0.04f), {0, 40}, 0.6f);
}

std::shared_ptr<Sprite> LightningFlashEffect::_CreateFadeOutEffect() const {
    return blinkBurst(Animation::numbered("battle_buf4_%d.png", 1, 10, 0.04f), {0, 27}, 1);
}

void BackFlashEffect::AddElementCompoent(component::Element& elementC) {
    constexpr float BackWindow = 3;
    FlashEffect::AddElementCompoent(elementC);
    _FlashC().SetBackTime(BackWindow);
}
