// Sickles that circle the place where the monster stands. A red band shows their path beforehand. The attack may
// trigger a second one.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class SickleRoundElement : public SkillElement {
public:
    SickleRoundElement() : SkillElement("SickleRoundElement") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnLauncher() override;

    void _AddWarn();
    void _NextSkill();

    Ref<component::Launcher> _launcherC;
    Weak<Node> _warn;
};
