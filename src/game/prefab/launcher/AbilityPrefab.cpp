#include "game/prefab/launcher/AbilityPrefab.h"

#include "game/esc/G_ComponentFactory.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Timers.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

namespace {
constexpr int LeftOrRight = 2;
constexpr std::string_view AttackAnimation = "attack";
} // namespace

BrawlerData& AbilityPrefab::Monster() const { return *Owner().Get<component::Brawler>()->data; }

void AbilityPrefab::AddElementCompoent(component::Element& elementC) {
    const auto& ability = Data<element::Abilities>();
    const LauncherData& entry = G_LauncherModule::Require(ability.launcherId);
    elementC.stateUpdate = true;

    _launcherC = &AddComponent<component::Launcher>();
    _launcherC->world = Owner().Get<component::Point>();
    _launcherC->muzzle = ability.r;
    _launcherC->offset = ability.offset;
    _launcherC->dirType = ability.dirType;
    _launcherC->brawlerId = Monster().Id();
    _launcherC->powerId = Monster().ReleaseAbilitiesId(ability.id).value_or(0);
    _launcherC->growUp = Monster().GrowUp();
    _launcherC->launcherId = ability.id;
    _launcherC->contactInfo = Monster().BodyInfo();
    _launcherC->data = entry.data;
    _launcherC->hitType = entry.data->hitType;
    _launcherC->buffType.id = entry.data->buffId;
    G_ComponentFactory::AddComponentArrayByData(entry.componentArray, Entity());
    if (auto* windUpC = GetComponent<component::DelayArray>()) windUpC->callFunc = [this] { _OnLauncher(); };
}

void AbilityPrefab::OnUpdateState(AllStateIndex state, bool enable) {
    const auto& ability = Data<element::Abilities>();
    if (state != AllStateIndex::ReleaseAbilities || !enable || !Monster().IsReadyReleaseAbilities(ability.id)) return;
    _launcherC->attackTargetId = Monster().AttackTarget();
    Monster().RemoveReadyReleaseAbilities(ability.id);
    if (ability.delay > 0) {
        _DelayRelease(ability.delay);
    } else {
        _Release();
    }
}

void AbilityPrefab::OnUpdate(float, float) {
    if (_isRelease && Data<element::Abilities>().updateAim) _AimRad();
}

void AbilityPrefab::_DelayRelease(float delay) {
    after(delay, [this] { _Release(); });
}

void AbilityPrefab::_Release() {
    // The attack would replace the death animation.
    if (Monster().IsDead()) return;
    _CheckSpine();
    if (_model && Data<element::Abilities>().isAnim) {
        _model->PlayAnimation(AttackAnimation);
    } else {
        _OnFinish();
    }
    _AimRad();
    if (auto* windUpC = GetComponent<component::DelayArray>()) {
        windUpC->PushDelay();
    } else {
        _OnLauncher();
    }
    _isRelease = true;
}

void AbilityPrefab::_CheckSpine() {
    if (_model) return;
    _model = BrawlerBaseModel::Of(Owner());
    if (!_model) return;
    keep(_model->RegisterSpineEvent([this](const SkeletonEvent& completed) {
        if (completed.animation == AttackAnimation) _OnFinish();
    }));
}

void AbilityPrefab::_AimRad() {
    const auto aimFrom = [this](Vec2 offset) {
        return G_LauncherModule::FindAttackTargetRad(*Owner().Get<component::Brawler>(), Monster().AttackTarget(),
                                                     offset);
    };
    const std::optional<G_LauncherModule::Aim> aim = aimFrom({});
    if (!aim) return;
    const bool right = std::cos(aim->rad) > 0;
    if (_model) _model->SetFlippedX(right);
    _launcherC->offset = Data<element::Abilities>().offset;
    if (!right) _launcherC->offset.x *= -1;
    if (_launcherC->data->dirType == LeftOrRight) {
        _launcherC->rad = right ? 0 : Pi;
    } else {
        _launcherC->rad = aimFrom(_launcherC->offset)->rad;
    }
}

void AbilityPrefab::_OnLauncher() {
    if (Monster().IsDead()) return;
    const auto& ability = Data<element::Abilities>();
    if (ability.launchAim) _AimRad();
    _launcherC->state = component::Launcher::Requested;
    if (ability.audio) BulletAudioEffectFactory::PlayLaunchByData(*_launcherC);
}

void AbilityPrefab::_OnFinish() {
    Monster().CleanState(AllStateIndex::ReleaseAbilities);
    _isRelease = false;
}
