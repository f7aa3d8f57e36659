// A swipe of the claw, at arm's length.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class BearClawSkillElement : public SkillElement {
public:
    static constexpr int SkillId = 11;

    BearClawSkillElement() : SkillElement("BearClawSkillElement") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnLauncher() override { _Fire(*_launcherC, _AimRad()); }

    Ref<component::Launcher> _launcherC;
};
