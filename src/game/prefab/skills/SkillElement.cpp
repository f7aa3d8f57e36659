#include "game/prefab/skills/SkillElement.h"

#include "engine/Find.h"
#include "game/esc/G_ComponentFactory.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"

void SkillElement::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = _takes == Takes::AtOnce;
    elementC.stateUpdate = _takes == Takes::AtOnce;
}

void SkillElement::OnUpdate(float /*tick*/, float /*dt*/) { _CheckRelease(); }

void SkillElement::OnUpdateState(AllStateIndex state, bool enable) {
    if (_takes == Takes::AtOnce && state == AllStateIndex::ReleaseAbilities && enable) _CheckRelease();
}

void SkillElement::_CheckRelease() {
    BrawlerData& monster = _Monster();
    const int type = _Skill().launcherId;
    if (!monster.HasState(AllStateIndex::ReleaseAbilities) || !monster.IsReadyReleaseAbilities(type)) return;
    monster.RemoveReadyReleaseAbilities(type);
    // The attack would replace the death animation.
    if (monster.IsDead()) return;
    if (!_OnPlay() && !_IsRunning()) _EndRelease();
}

BrawlerData& SkillElement::_Monster() const { return *Owner().Get<component::Brawler>()->data; }
Vec2 SkillElement::_MonsterPoint() const { return Owner().Get<component::Point>()->Get(); }
BrawlerBaseModel* SkillElement::_Skin() const { return BrawlerBaseModel::Of(Owner()); }

bool SkillElement::_PlayAttack(std::string_view animation) {
    if (!_playing.empty()) return false;
    _Play(animation, [this] { _EndRelease(); });
    return true;
}

void SkillElement::_Play(std::string_view animation, std::function<void()> then) {
    BrawlerBaseModel* skin = _Skin();
    if (!skin) return RunCallback(then);
    if (_skin != skin) _Hear(*skin);
    _then = nullptr; // mustn't run if the new animation replaces one of this attack
    skin->PlayAnimation(animation);
    _playing = animation;
    _then = std::move(then);
}

void SkillElement::_PlayLoop(std::string_view animation) {
    if (_isReplaced) return;
    _playing.clear();
    if (BrawlerBaseModel* skin = _Skin()) skin->PlayAnimation(animation, true);
}

void SkillElement::_Hear(BrawlerBaseModel& skin) {
    _skin = &skin;
    keep(skin.RegisterSpineEvent([this](const SkeletonEvent& event) { _OnAnimationEnd(event); }));
    keep(skin.RegisterSpineInterrupt([this](const SkeletonEvent& event) { _OnAnimationEnd(event); }));
}

void SkillElement::_OnAnimationEnd(const SkeletonEvent& event) {
    if (event.track != BrawlerBaseModel::BodyTrack || event.animation != _playing) return;
    _playing.clear();
    _isReplaced = event.type == SkeletonEvent::Type::Interrupted;
    RunCallback(std::exchange(_then, nullptr));
    _isReplaced = false;
}

void SkillElement::_EndRelease() {
    if (!_isReplaced) _Monster().CleanState(AllStateIndex::ReleaseAbilities);
}

std::optional<float> SkillElement::_TargetRad(Vec2 offset) const {
    const auto aim =
        G_LauncherModule::FindAttackTargetRad(*Owner().Get<component::Brawler>(), _Monster().AttackTarget(), offset);
    return aim ? std::optional(aim->rad) : std::nullopt;
}

float SkillElement::_AimRad(Vec2 offset) const {
    return _TargetRad(offset).value_or(Owner().Get<component::Move>()->rad);
}

Vec2 SkillElement::_Face(float rad, Vec2 offset) const {
    const bool right = std::cos(rad) > 0;
    if (BrawlerBaseModel* skin = _Skin()) skin->SetFlippedX(right);
    return right ? offset : Vec2{-offset.x, offset.y};
}

component::Launcher& SkillElement::_AddLauncher() {
    auto& launcherC = AddComponent<component::Launcher>();
    _FillLauncher(launcherC);
    G_ComponentFactory::AddComponentArrayByData(G_LauncherModule::Require(_Skill().launcherId).componentArray,
                                                Entity());
    if (auto* windUpC = GetComponent<component::DelayArray>()) windUpC->callFunc = [this] { _Launch(); };
    return launcherC;
}

void SkillElement::_FillLauncher(component::Launcher& launcherC) const {
    const int launcherId = _Skill().launcherId;
    launcherC.offset = _Skill().offset;
    launcherC.brawlerId = _Monster().Id();
    launcherC.powerId = _Monster().ReleaseAbilitiesId(launcherId).value_or(0);
    launcherC.contactInfo = _Monster().BodyInfo();
    launcherC.launcherId = launcherId;
    launcherC.data = G_LauncherModule::Require(launcherId).data;
}

void SkillElement::_WindUp() {
    if (auto* windUpC = GetComponent<component::DelayArray>()) {
        windUpC->PushDelay();
    } else {
        _Launch();
    }
}

void SkillElement::_Launch() {
    if (!_Monster().IsDead()) _OnLauncher();
}

void SkillElement::_Fire(component::Launcher& launcherC, float rad) const {
    launcherC.rad = rad;
    launcherC.world = EntityManager::Make<component::Point>(_MonsterPoint());
    launcherC.state = component::Launcher::Requested;
}

std::optional<float> SkillElement::_BulletDelay(const component::Launcher& launcherC) {
    if (!launcherC.data) return std::nullopt;
    const auto* timer = findIn(launcherC.data->componentArray, G_COMPONENT_TYPES::DELAY, &ComponentData::type);
    return timer ? std::optional(timer->delay.value_or(0)) : std::nullopt;
}
