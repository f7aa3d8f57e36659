// The monster blows itself up. It counts as dead from the start, and leaves with its blast.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class ExploderSkillElement : public SkillElement {
public:
    ExploderSkillElement() : SkillElement("ExploderSkillElement") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnLauncher() override;
    void _OnFinish() override;

    // From the launch to the blast.
    float _FuseTime() const;

    Ref<component::Launcher> _launcherC;
};
