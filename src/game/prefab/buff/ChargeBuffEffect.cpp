#include "game/prefab/buff/ChargeBuffEffect.h"

#include <cmath>

#include "app/utility/Sound.h"
#include "game/GameObject.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/buff/BuffEffects.h"
#include "game/prefab/bullet/anim/BulletAnim.h"

void ChargeBuffEffect::AddElementCompoent(component::Element& elementC) {
    BuffEffects::FinishWith(elementC.data, *this);
    _area = _BodyData();
    if (_area.size.width > 0) _body = &_hitArea.AddBox(BuffEffects::OwnerData(*this), _area.size);
    if (auto* skin = BrawlerBaseModel::Of(Owner())) _OnPlay(*skin);
    playEffect("music/skill/skill_show_25.wav");
    OnUpdate(0, 0);
}

void ChargeBuffEffect::OnUpdate(float /*tick*/, float /*dt*/) {
    const BrawlerData& monster = BuffEffects::OwnerData(*this);
    const bool isRight = std::cos(Owner().Get<component::Move>()->rad) > 0;
    const Vec2 offset = _area.offset;
    if (_body)
        _body->setPosition(Owner().Get<component::Point>()->Get() + Vec2{isRight ? offset.x : -offset.x, offset.y});
    _hitArea.Update(monster, _launcherId);
    setVisible(!monster.IsDead());
    if (auto* skin = BrawlerBaseModel::Of(Owner()); skin && !monster.IsDead()) _UpdateEffect(*skin, isRight);
}

void ChargeBuffEffect::_OnFinish() {
    if (auto* skin = BrawlerBaseModel::Of(Owner())) _OnEnd(*skin);
    G_SlotUtility::RemoveElement(ElementC());
}

void BoarPunchingBuffEffect::_OnPlay(BrawlerBaseModel& skin) {
    constexpr int ModelId = 37;
    ElementC().stateUpdate = true;
    skin.PlayAnimation("attack", true);
    GameObject* game = GameObject::Current();
    _effect = game ? game->GetFlyBullet(ModelId) : nullptr;
    if (!_effect) return;
    // The claw animation of larger monsters serves as the wind behind this one. It repeats until the charge ends.
    _effect->RegisterCallFunc([this] { _effect->Play(); });
    _effect->Play();
    addChild(_effect, {.scale = 0.4f});
}

// The skin has just started to walk or stand, so the charge has to be played again.
void BoarPunchingBuffEffect::OnUpdateState(AllStateIndex state, bool enable) {
    if (!enable || (state != AllStateIndex::Move && state != AllStateIndex::Await)) return;
    if (auto* skin = BrawlerBaseModel::Of(Owner())) skin->PlayAnimation("attack", true);
}

void BoarPunchingBuffEffect::_UpdateEffect(BrawlerBaseModel& skin, bool isRight) {
    skin._UpdateRad();
    if (!_effect) return;
    _effect->setPosition({isRight ? -50.0f : 50.0f, 40});
    _effect->setFlippedX(isRight);
}

// This makes the skin's next update start its walking animation again.
void BoarPunchingBuffEffect::_OnEnd(BrawlerBaseModel&) {
    BrawlerData& monster = BuffEffects::OwnerData(*this);
    monster.CleanState(AllStateIndex::Move);
    monster.CleanState(AllStateIndex::Await);
}

void ReleasedChargeEffect::AddElementCompoent(component::Element& elementC) {
    BuffEffects::OwnerData(*this).PushTempState(AllStateIndex::ReleaseAbilities);
    ChargeBuffEffect::AddElementCompoent(elementC);
}

void ReleasedChargeEffect::_OnFinish() {
    BuffEffects::OwnerData(*this).CleanState(AllStateIndex::ReleaseAbilities);
    ChargeBuffEffect::_OnFinish();
}

ChargeBuffEffect::Area DeerPunchingBuffEffect::_BodyData() const {
    const LauncherData* launcher = G_LauncherModule::Get(_launcherId);
    const auto* charge = launcher ? FindElement<element::Bullet>(launcher->data->elementArray) : nullptr;
    return charge && charge->size ? Area{*charge->size, charge->offset} : Area{.size = {}};
}

void BugRollingBuffEffect::_OnPlay(BrawlerBaseModel& skin) {
    skin.PlayAnimation("attack1_1");
    keep(skin.RegisterSpineEvent([&skin](const SkeletonEvent& event) {
        if (event.animation == "attack1_1") skin.PlayAnimation("attack1_2", true);
    }));
}

void BugRollingBuffEffect::_UpdateEffect(BrawlerBaseModel& skin, bool isRight) { skin.SetFlippedX(isRight); }

void BugRollingBuffEffect::_OnEnd(BrawlerBaseModel& skin) { skin.SetupPose(); }
