#include "game/prefab/buff/ChargeBuffEffect.h"

#include <cmath>

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "game/GameObject.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/body/Body.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/buff/BuffEffects.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/utility/SceneRoots.h"

void ChargeBuffEffect::AddElementCompoent(component::Element& elementC) {
    BuffEffects::FinishWith(elementC.data, *this);
    _area = _BodyData();
    _AddBody();
    if (auto* skin = BrawlerBaseModel::Of(Owner())) _OnPlay(*skin);
    OnUpdate(0, 0);
}

void ChargeBuffEffect::_AddBody() {
    const auto& info = BuffEffects::OwnerData(*this).BodyInfo();
    if (!info || _area.size.width <= 0) return;
    _body = BaseDynamicBody::Create();
    _body->AddRectBody(info->bulletCategoryNonWall, info->bulletContactNonWall, _area.size);
    _body->SetPrefab(this);
    // Each client reports the hits on its own player.
    _body->RegisterContactCallFunc([this](BodyDefined::CollisionTypes type, Body& other, const ContactData&) {
        const auto* brawlerC = other.Prefab() ? other.Prefab()->GetComponent<component::Brawler>() : nullptr;
        if (!brawlerC || brawlerC->userId != UserInfo::getUserId()) return;
        if (type == BodyDefined::CollisionTypes::Begin) {
            _isTouching = true;
            _updates = 0;
        } else if (type == BodyDefined::CollisionTypes::Separate) {
            _isTouching = false;
        }
    });
    _PlaceBody(true);
    G_Utility::AddBodyToRoot(_body);
}

void ChargeBuffEffect::_PlaceBody(bool isRight) {
    if (!_body) return;
    const Vec2 offset = _area.offset;
    _body->setPosition(Owner().Get<component::Point>()->Get() + Vec2{isRight ? offset.x : -offset.x, offset.y});
}

void ChargeBuffEffect::OnUpdate(float /*tick*/, float /*dt*/) {
    const bool isRight = std::cos(Owner().Get<component::Move>()->rad) > 0;
    _PlaceBody(isRight);
    if (auto* skin = BrawlerBaseModel::Of(Owner())) _UpdateEffect(*skin, isRight);
    _CheckHit();
}

void ChargeBuffEffect::_CheckHit() {
    constexpr int SpaceDt = 40;
    if (!_isTouching || _updates-- > 0) return;
    _updates = SpaceDt - 1;
    const BrawlerData& monster = BuffEffects::OwnerData(*this);
    EventManager::dispatchEvent(Debug_Hit{.hitBrawler = UserInfo::getUserId(),
                                          .shootBrawler = monster.Id(),
                                          .powerId = monster.ReleaseAbilitiesId(_launcherId).value_or(0)});
}

void ChargeBuffEffect::_OnFinish() {
    if (auto* skin = BrawlerBaseModel::Of(Owner())) _OnEnd(*skin);
    G_SlotUtility::RemoveElement(ElementC());
}

void ChargeBuffEffect::_OnExit() {
    if (_body) _body->Destroy();
}

void BoarPunchingBuffEffect::_OnPlay(BrawlerBaseModel& skin) {
    constexpr int ModelId = 37;
    ElementC().stateUpdate = true;
    skin.PlayAnimation("attack", true);
    GameObject* game = GameObject::Current();
    _effect = game ? game->GetFlyBullet(ModelId) : nullptr;
    if (!_effect) return;
    // The claws of larger monsters are the wind behind this one, again and again.
    _effect->RegisterCallFunc([this] { _effect->Play(); });
    _effect->Play();
    addChild(_effect, {.scale = 0.4f});
}

// The skin has just begun to walk or to stand.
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

// The skin's next update starts its walk anew.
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
