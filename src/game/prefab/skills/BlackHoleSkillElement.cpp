#include "game/prefab/skills/BlackHoleSkillElement.h"

#include "engine/Actions.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/model/BulletModel.h"
#include "game/prefab/bullet/model/WarnMarks.h"

namespace {
constexpr int HoleLook = 58;
constexpr float OpeningTime = 0.35f; // until the picture shows how far the hole reaches
} // namespace

void BlackHoleSkillElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _AddLauncher(); // for its timers
    if (auto* lifeC = GetComponent<component::Delay>()) {
        lifeC->callFunc = [this] { _OnFinish(); };
        lifeC->Disable();
    }
}

bool BlackHoleSkillElement::_OnPlay() {
    if (_point || !_PlayAttack("attack2")) return false;
    _offset = _Face(_AimRad(), _Skill().offset);
    const auto* windUpC = GetComponent<component::DelayArray>();
    _warn = WarnMarks::Circle(_Skill().radius, windUpC ? windUpC->delay : 0);
    WarnMarks::AddToGround(_warn, _MonsterPoint() + _offset);
    _WindUp();
    return true;
}

void BlackHoleSkillElement::_OnLauncher() {
    _warn->runAction(Actions::sequence({Actions::delay(OpeningTime), Actions::removeSelf()}));
    const Vec2 point = _MonsterPoint() + _offset;
    _point = EntityManager::Make<component::Point>(point);
    _hole = TakeFlyBullet(HoleLook);
    if (_hole) {
        _hole->Play();
        WarnMarks::AddToGround(_hole, point);
    }
    BulletAudioEffectFactory::PlayEffect(HoleLook);
    _area.AddCircle(_Monster(), _Skill().radius).setPosition(point);
    if (auto* lifeC = GetComponent<component::Delay>()) lifeC->Enable();
}

void BlackHoleSkillElement::OnUpdate(float tick, float dt) {
    SkillElement::OnUpdate(tick, dt);
    if (_Monster().IsDead()) return _OnFinish();
    if (!_point) return;
    _area.Update(_Monster(), _Skill().launcherId);
    _pull.Update(_Monster(), *_point, _Skill().radius, _Skill().speed);
}

void BlackHoleSkillElement::_OnFinish() {
    _point = nullptr;
    if (_warn) _warn->removeFromParent();
    if (_hole) std::exchange(_hole, nullptr)->Destory();
    _area.Clear();
    _pull.End();
}
