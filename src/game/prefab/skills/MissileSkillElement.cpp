#include "game/prefab/skills/MissileSkillElement.h"

#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

namespace {
constexpr int MissileSound = 32;
}

void MissileSkillElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
}

bool MissileSkillElement::_OnPlay() {
    if (!_PlayAttack("attack_1")) return false;
    _WindUp();
    return true;
}

void MissileSkillElement::_OnLauncher() {
    _Fire(*_launcherC, _AimRad(_Skill().offset));
    after(0.5f, [] { BulletAudioEffectFactory::PlayEffect(MissileSound); });
}
