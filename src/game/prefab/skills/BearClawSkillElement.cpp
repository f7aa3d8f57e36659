#include "game/prefab/skills/BearClawSkillElement.h"

void BearClawSkillElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
    _launcherC->muzzle = _Skill().r;
}

bool BearClawSkillElement::_OnPlay() {
    if (!_PlayAttack("attack")) return false;
    _WindUp();
    return true;
}
