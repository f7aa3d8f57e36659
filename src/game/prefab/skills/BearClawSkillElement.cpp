#include "game/prefab/skills/BearClawSkillElement.h"

#include "app/utility/Sound.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/model/WarnMarks.h"

void BearClawSkillElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
    _launcherC->muzzle = _Skill().r;
    const auto* claw = _launcherC->data ? FindElement<element::Chop>(_launcherC->data->elementArray) : nullptr;
    if (!claw || !claw->size) return;
    _size = *claw->size;
    const auto swipe = std::make_shared<BulletData>(*_launcherC->data);
    for (ElementData& data : swipe->elementArray) {
        if (auto* round = data.Edit<element::Chop>()) round->polygon = WarnMarks::DiscOutline(_size);
    }
    _launcherC->data = swipe;
}

bool BearClawSkillElement::_OnPlay() {
    if (!_PlayAttack("attack")) return false;
    _rad = _AimRad();
    const auto* windUpC = GetComponent<component::DelayArray>();
    _warn = WarnMarks::Circle(_size.width / 2, windUpC ? windUpC->delay : 0);
    WarnMarks::AddToGround(_warn, _MonsterPoint() + _launcherC->offset + Vec2::fromAngle(_rad) * _launcherC->muzzle -
                                      WarnMarks::FromFeetToBody);
    _WindUp();
    return true;
}

void BearClawSkillElement::_OnLauncher() {
    _RemoveWarn();
    _Fire(*_launcherC, _rad);
    playEffect("music/skill/skill_show_11.wav");
}

void BearClawSkillElement::OnUpdate(float tick, float dt) {
    SkillElement::OnUpdate(tick, dt);
    if (_Monster().IsDead()) _RemoveWarn();
}

void BearClawSkillElement::_RemoveWarn() {
    if (_warn) std::exchange(_warn, nullptr)->removeFromParent();
}
