// A missile at a marked place: the mark shows before the missile flies.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class MissileSkillElement : public SkillElement {
public:
    MissileSkillElement() : SkillElement("MissileSkillElement") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnLauncher() override;

    Ref<component::Launcher> _launcherC;
};
