#include "game/prefab/skills/DigHoleSkillElement.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/model/WarnMarks.h"

namespace {
constexpr int EarthSound = 24;
}

bool DigHoleSkillElement::_OnPlay() {
    _RemoveEffect();
    stopAllActions();
    _targetPoint = {_Monster().ReleaseData()->x, _Monster().ReleaseData()->y};
    BulletAudioEffectFactory::PlayEffect(EarthSound);
    _Play("start2", [this] {
        _Monster().PushTempState(AllStateIndex::Hide);
        after(_Skill().inDelay, [this] {
            if (!_Monster().IsDead()) _Play("start", [this] { _Arrive(); });
        });
    });
    return true;
}

void DigHoleSkillElement::_Arrive() {
    if (_Monster().IsDead()) return;
    Owner().Get<component::Point>()->Set(_targetPoint);
    _warn = WarnMarks::Circle(_Skill().r, _Skill().outDelay);
    WarnMarks::AddToGround(_warn, _targetPoint);
    after(_Skill().outDelay, [this] { _Launch(); });
}

void DigHoleSkillElement::_OnLauncher() {
    _warn->removeFromParent();
    BulletAudioEffectFactory::PlayEffect(EarthSound);
    _Monster().CleanState(AllStateIndex::Hide);
    _area.AddCircle(_Monster(), _Skill().r).setPosition(_targetPoint + _Skill().offset);
    _Play("start1", [this] { _OnFinish(); });
}

void DigHoleSkillElement::OnUpdate(float tick, float dt) {
    SkillElement::OnUpdate(tick, dt);
    if (_Monster().IsDead()) {
        _Monster().CleanState(AllStateIndex::Hide);
        return _RemoveEffect();
    }
    _area.Update(_Monster(), _Skill().launcherId);
}

void DigHoleSkillElement::_OnFinish() {
    _RemoveEffect();
    _EndRelease();
}

void DigHoleSkillElement::_RemoveEffect() {
    if (_warn) _warn->removeFromParent();
    _area.Clear();
}
