#include "game/prefab/launcher/BaseLauncherPrefab.h"

#include "engine/Actions.h"
#include "engine/Log.h"
#include "game/esc/G_ComponentFactory.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/launcher/GunSkin.h"

namespace {
constexpr float FadeTime = 0.15f;
constexpr int RespawnOpacity = 153;
} // namespace

BaseLauncherPrefab::BaseLauncherPrefab(const element::Gun& data, std::string_view name)
    : BaseElement(name), _id(data.id), _skin(addChild(std::make_shared<GunSkin>(data.id), data.muzzleOffset)) {}

void BaseLauncherPrefab::SetFlippedX(bool v) { _skin->SetFlippedX(v); }

void BaseLauncherPrefab::SetFlippedY(bool v) { _skin->SetFlippedY(v); }

void BaseLauncherPrefab::SetOpacity(int v) { _skin->setOpacity(v); }

void BaseLauncherPrefab::SetScale(float v) { _skin->setScale(v); }

void BaseLauncherPrefab::RunAction(const Action& act) { _skin->runAction(act); }

void BaseLauncherPrefab::StopAllActions() { _skin->stopAllActions(); }

int BaseLauncherPrefab::AddEffect(std::shared_ptr<Node> effect) {
    _effectArray[++_effectId] = _skin->addChild(std::move(effect));
    return _effectId;
}

void BaseLauncherPrefab::RemoveEffect(int id) {
    const auto entry = _effectArray.extract(id);
    if (entry && entry.mapped()) entry.mapped()->removeFromParent();
}

void BaseLauncherPrefab::AddElementCompoent(component::Element&) {
    _skin->Wear(Data<element::Gun>().skin);
    component::Launcher& launcherC = AddLauncher("qianghuo_1");
    launcherC.brawlerId = Brawler().Id();
    launcherC.growUp = Brawler().GrowUp();
    launcherC.contactInfo = Brawler().BodyInfo();
}

component::Launcher& BaseLauncherPrefab::AddLauncher(std::string_view muzzleBone) {
    const auto& gun = Data<element::Gun>();
    const LauncherData& entry = G_LauncherModule::Require(gun.launcherId);
    const std::optional<Vec2> muzzle = _skin->setupBonePosition(muzzleBone);
    if (!muzzle) logInfo("[{}] weapon {} has no bone {}", Key(), _id, muzzleBone);

    ElementC().stateUpdate = true;
    _launcherC = &AddComponent<component::Launcher>();
    _launcherC->muzzle = muzzle.value_or(Vec2{}).x * G_GAME_CONFIG::BRAWLER_SCALE;
    _launcherC->offset = gun.muzzleOffset;
    _launcherC->gunId = _launcherC->launcherId = _id;
    _launcherC->world = Owner().Get<component::Point>();
    _launcherC->data = entry.data;
    _launcherC->range = entry.data->range;
    G_ComponentFactory::AddComponentArrayByData(entry.componentArray, Entity());
    return *_launcherC;
}

bool BaseLauncherPrefab::OwnerHas(AllStateIndex state) const {
    return Owner().Get<component::StateSender>()->HasState(state);
}

bool BaseLauncherPrefab::IsOwnerDown() const { return OwnerHas(AllStateIndex::Dead) || OwnerHas(AllStateIndex::Dying); }

void BaseLauncherPrefab::SetInView(bool inView) {
    _launcherC->visible = inView;
    _skin->setVisible(inView);
}

void BaseLauncherPrefab::SetAwake(bool awake) {
    ElementC().sleeping = !awake;
    _skin->setVisible(awake);
}

void BaseLauncherPrefab::OnUpdateState(AllStateIndex state, bool enable) {
    using enum AllStateIndex;
    if (!enable) {
        if (state == Dying || state == Jump || state == Dance) SetAwake(true);
        if (state == ViewShow) SetInView(false);
        return;
    }
    if (state == Dead || state == Dying || state == Dance) SetAwake(false);
    if (!IsOwnerDown()) OnStateSet(state);
}

void BaseLauncherPrefab::OnStateSet(AllStateIndex state) {
    using enum AllStateIndex;
    switch (state) {
        case ViewShow:
            return SetInView(true);
        case TakePlane:
            return SetAwake(false);
        case Attack:
            return _OnAttack();
        case Injured:
            return _skin->ShowInjury();
        case FadeIn:
            return RunAction(Actions::fadeIn(FadeTime));
        case FadeOut:
            return RunAction(Actions::fadeOut(FadeTime));
        case Respawn:
            return SetOpacity(RespawnOpacity);
        case RespawnEnd:
            return SetOpacity(255);
        default:
            return;
    }
}

void BaseLauncherPrefab::_OnAttack() {
    _skin->play("attack", false);
    _launcherC->state = component::Launcher::Requested;
    BulletAudioEffectFactory::PlayLaunchByData(*_launcherC);
}

float BaseLauncherPrefab::MoveRad() const { return Owner().Get<component::Move>()->rad; }

BrawlerData& BaseLauncherPrefab::Brawler() const { return *Owner().Get<component::Brawler>()->data; }

std::optional<Vec2> BaseLauncherPrefab::HandTarget() const {
    const auto* aimC = Owner().Get<component::AutoAim>();
    return aimC ? aimC->handTarget : std::nullopt;
}

void BaseLauncherPrefab::AimAtTarget() {
    if (_launcherC->state != component::Launcher::Idle) return;
    const std::optional<Vec2> hand = HandTarget();
    // If the player aims by hand, the angle is measured from the gun, so that the bullets pass through the pointer.
    const float rad =
        hand ? (*hand - _launcherC->world->Get() - _launcherC->offset).angle()
             : G_LauncherModule::NearAttackTargetRad(*Owner().Get<component::Brawler>()).value_or(MoveRad());
    if (std::exchange(_launcherC->rad, rad) != rad && _skin->TurnTo(rad)) Face(rad);
}

void BaseLauncherPrefab::Face(float rad) { std::cos(rad) > 0 ? Brawler().SetRight() : Brawler().SetLeft(); }
