#include "game/prefab/skills/CircleRoundElement.h"

#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

namespace {
constexpr int AxesSound = 29;
}

void CircleRoundElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
}

bool CircleRoundElement::_OnPlay() {
    BulletAudioEffectFactory::PlayEffect(AxesSound);
    _Play("attack_1");
    _WindUp();
    _EndRelease();
    return true;
}

void CircleRoundElement::_OnLauncher() {
    const float rad = _AimRad(_Skill().offset);
    Owner().Get<component::Move>()->rad = rad;
    _Fire(*_launcherC, rad);
}
