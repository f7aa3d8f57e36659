// A slime that runs after the target. The monster walks on at once, and sends it off after a wind-up.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class RunSlimeSkillElement : public SkillElement {
public:
    RunSlimeSkillElement() : SkillElement("RunSlimeSkillElement") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnLauncher() override;

    Ref<component::Launcher> _launcherC;
};
