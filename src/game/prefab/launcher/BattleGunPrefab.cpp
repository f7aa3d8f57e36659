#include "game/prefab/launcher/BattleGunPrefab.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Actions.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "game/GameObject.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"
#include "game/esc/system/BattleAutoAimSystem.h"
#include "game/prefab/launcher/GunSkin.h"
#include "game/utility/SceneRoots.h"

namespace {

constexpr int TriggerReleased = 1, TriggerHeld = 2;
// Lets the last shot's message go first.
constexpr float ReportDelay = 0.1f;
constexpr float Earshot = 700;
// Seconds for which another player's weapon stays on its last target before it points where the player walks.
constexpr double AimHold = 1;

void SendRelease() { SendCG_ATTACK_STATE({.id = 1, .state = TriggerReleased, .gunId = 0}); }

} // namespace

void BattleGunPrefab::AddElementCompoent(component::Element&) {
    Skin().setSkin("level_1");
    component::Launcher& launcherC = AddLauncher("qianghuo");
    launcherC.brawlerId = Owner().Get<component::Brawler>()->userId;
    if (const auto* bodyC = Owner().Get<component::Body>()) {
        launcherC.contactInfo = BodyDefined::GetBattleBodyInfo(bodyC->type);
    }
    launcherC.OnLauncheBulletCallBack = [this] {
        _PlayEffect(fmt::format("music/battle/attack/effect_attack_{}.wav", LauncherComponent()->gunId));
    };
    FollowView(OwnerHas(AllStateIndex::ViewShow));
}

void BattleGunPrefab::AddEveryTime(float speed) {
    auto& intervalC = AddComponent<component::AttackEveryTime>();
    intervalC.everyTime = speed;
    intervalC.readyCallFunc = [this] { _OnReadyEvent(); };
}

void BattleGunPrefab::AddAutoAttack() {
    AddComponent<component::AutoAttack>().attackCallFunc = [this] { _OnAutoAttack(); };
}

void BattleGunPrefab::_OnReadyEvent() {
    if (_enable) Owner().Get<component::StateSender>()->CleanState(AllStateIndex::Attack);
}

void BattleGunPrefab::_OnAutoAttack() {
    if (_enable) Owner().Get<component::StateSender>()->Push(AllStateIndex::Attack);
}

void BattleGunPrefab::Pressure() {
    if (!OwnerHas(AllStateIndex::Reloading)) Skin().Restart("reload", false);
}

void BattleGunPrefab::Disable() {
    _enable = false;
    SetAwake(false);
    Skin().AssumeRotation(0);
    ElementC().stateUpdate = false;
    if (auto* autoC = GetComponent<component::AutoAttack>()) autoC->run = false;
    _StopAttack();
}

void BattleGunPrefab::Enable() {
    _enable = true;
    ElementC().sleeping = false;
    ElementC().stateUpdate = true;
    _UpdateRad();
    // The brawler may have come into view, or left it, while the gun ignored states.
    FollowView(OwnerHas(AllStateIndex::ViewShow));
}

void BattleGunPrefab::FollowView(bool inView) {
    LauncherComponent()->visible = inView;
    Skin().setVisible(false);
    _Show();
}

void BattleGunPrefab::_Show() {
    if (_enable && OwnerHas(AllStateIndex::ViewShow) && !OwnerHas(AllStateIndex::Transform)) Skin().setVisible(true);
}

void BattleGunPrefab::OnUpdateState(AllStateIndex state, bool enable) {
    using enum AllStateIndex;
    if (!enable) {
        if (state == ViewShow) FollowView(false);
        if (state == Transform && !IsOwnerDown()) _Show();
        return;
    }
    if (state == Dead) SetAwake(false);
    if (state == Dying) Disable();
    if (IsOwnerDown()) return;
    switch (state) {
        case ViewShow:
            return FollowView(true);
        case Attack:
            return _OnAttack();
        case AttackFinish:
            return _StopAttack();
        case Injured:
            return RunInjured();
        case Reloading:
            return Reload();
        case Transform:
            return Skin().setVisible(false);
        default:
            return;
    }
}

void BattleGunPrefab::_OnAttack() {
    if (!_enable) return;
    if (const auto* clipC = GetComponent<component::Clip>()) {
        if (!clipC->IsEnable()) return EventManager::dispatchEvent(NoBulletAni{});
        if (clipC->now <= 0) return;
    }
    if (!Data<element::Gun>().loopAttack) {
        _shooting = true;
        _stopAttack = false;
        Skin().play("attack", false);
    } else if (_stopAttack) {
        SpinUp();
    }
    _OnShoot();
}

void BattleGunPrefab::SpinUp() {
    const element::AttackAnim& anim = Data<element::Gun>().attackAnim;
    Skin().play(anim.start, false);
    Skin().onComplete([this, anim](const SkeletonEvent& event) {
        if (event.animation != anim.start) return;
        _shooting = true;
        Skin().play(anim.loop, true);
    });
    _stopAttack = false;
    _shooting = false;
    _PlayEffect("music/battle/attack/effect_delay_10007.wav");
    _SendStartMsg();
}

void BattleGunPrefab::_OnShoot() {
    if (!_shooting) return;
    TakeAim();
    if (auto* clipC = GetComponent<component::Clip>()) Consume(*clipC);
    LauncherComponent()->state = component::Launcher::Requested;
}

void BattleGunPrefab::TakeAim() {
    auto* aimC = Owner().Get<component::AutoAim>();
    if (!aimC) return;
    component::Launcher& launcherC = *LauncherComponent();
    if (IsOwn()) {
        // A click may both aim and fire between two updates.
        BattleAutoAimSystem::Aim(*aimC);
        _UpdateRad();
        launcherC.aimTarget = std::exchange(aimC->sendTarget, std::nullopt);
        return;
    }
    launcherC.targetPos = aimC->rad ? std::nullopt : aimC->recTarget;
    if (launcherC.targetPos) aimC->rad = (*launcherC.targetPos - launcherC.world->Get()).angle();
    if (!aimC->rad) return;
    _lastShot = Clock::now();
    launcherC.rad = *aimC->rad;
    SetRad(*aimC->rad);
}

void BattleGunPrefab::Consume(component::Clip& clipC) {
    clipC.now -= clipC.step;
    EventManager::dispatchEvent(BattleClipSub{.number = clipC.now});
    if (clipC.now > 0) return;
    EventManager::dispatchEvent(LoadBulletClip{});
    after(ReportDelay, SendRelease);
    after(2 * ReportDelay, [] { SendCG_CHANGE_GUN_BULLUTE(); });
    clipC.Disable();
}

void BattleGunPrefab::Reload() {
    _SendStopMsg();
    _stopAttack = true;
    _shooting = false;
    Skin().Restart("reload", false);
    _PlayEffect("music/battle/effect_reload.wav");
}

void BattleGunPrefab::_StopAttack() {
    if (std::exchange(_stopAttack, true)) return;
    _shooting = false;
    Skin().Restart("await", true);
    _SendStopMsg();
}

void BattleGunPrefab::_SendStopMsg() {
    if (GetComponent<component::Clip>()) after(ReportDelay, SendRelease);
}

void BattleGunPrefab::_SendStartMsg() {
    if (GetComponent<component::Clip>()) SendCG_ATTACK_STATE({.id = 1, .state = TriggerHeld, .gunId = Id()});
}

bool BattleGunPrefab::IsOwn() const { return Owner().Get<component::SelfTag>() != nullptr; }

void BattleGunPrefab::_UpdateRad() {
    component::Launcher& launcherC = *LauncherComponent();
    if (!IsOwn()) {
        const bool isWalking = Owner().Get<component::Move>()->speed > 0;
        if (isWalking && Clock::now() - _lastShot > AimHold) SetRad(MoveRad());
        return;
    }
    if (launcherC.state != component::Launcher::Idle) return;
    const auto* aimC = Owner().Get<component::AutoAim>();
    const float rad = aimC && aimC->rad ? *aimC->rad : MoveRad();
    if (std::exchange(launcherC.rad, rad) != rad) SetRad(rad);
}

void BattleGunPrefab::SetRad(float rad) {
    if (!Skin().TurnTo(rad)) return;
    Owner().Get<component::Move>()->direction = std::cos(rad) > 0 ? component::Move::Right : component::Move::Left;
}

void BattleGunPrefab::RunFadeTo(float duration, int v) {
    StopAllActions();
    RunAction(Actions::fadeTo(duration, v));
}

void BattleGunPrefab::RunInjured() {
    StopAllActions();
    Skin().ShowInjury(ElementC().slot->opacity);
}

void BattleGunPrefab::_PlayEffect(std::string_view path) {
    GameObject* game = GameObject::Current();
    if (game && !OwnerHas(AllStateIndex::Hide)) game->PlayNearlyAudio(path, LauncherComponent()->world->Get(), Earshot);
}
