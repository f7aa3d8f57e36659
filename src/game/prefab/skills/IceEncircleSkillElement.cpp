#include "game/prefab/skills/IceEncircleSkillElement.h"

#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/skills/BallRings.h"

namespace {
constexpr int BallSound = 4;
}

void IceEncircleSkillElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
    _launcherC->offset = {0, 30};
    _launcherC->world = Owner().Get<component::Point>();
    _annularC = GetComponent<component::AnnularLauncher>();
    if (!_launcherC->data) return;
    _launcherC->hitType = _launcherC->data->hitType;
    _launcherC->buffType.id = _launcherC->data->buffId;
    const auto balls = std::make_shared<BulletData>(*_launcherC->data);
    if (balls->elementArray.empty()) return;
    if (auto* ball = balls->elementArray.front().Edit<element::Bullet>())
        ball->id = BallRings::HostileLookOf(_Skill().ball);
    _launcherC->data = balls;
}

bool IceEncircleSkillElement::_OnPlay() {
    if (_IsRunning()) return false;
    _Play(_Skill().anim.start, [this] {
        _EndRelease();
        _AddBall();
    });
    return true;
}

void IceEncircleSkillElement::_AddBall() {
    if (!_annularC || _Monster().IsDead()) return;
    BallRings::Add(*_launcherC, *_annularC, Owner().Get<component::Move>()->rad);
    BulletAudioEffectFactory::PlayEffect(BallSound);
    after(_Skill().duration, [this] { _ClearBalls(&BaseBulletPrefab::Destroy); });
}

void IceEncircleSkillElement::OnUpdateState(AllStateIndex state, bool enable) {
    SkillElement::OnUpdateState(state, enable);
    if (state == AllStateIndex::Dead && enable) _ClearBalls(&BaseBulletPrefab::Destroy);
}

void IceEncircleSkillElement::RemoveElement() { G_SlotUtility::RemoveElement(ElementC()); }

void IceEncircleSkillElement::_OnExit() { _ClearBalls(&BaseBulletPrefab::CleanByMap); }

void IceEncircleSkillElement::_ClearBalls(void (BaseBulletPrefab::*end)()) {
    if (_annularC) BallRings::Clear(*_launcherC, *_annularC, end);
}
