// Axes that fly out and come back. The monster walks on at once, and throws after a wind-up.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class CircleRoundElement : public SkillElement {
public:
    CircleRoundElement() : SkillElement("CircleRoundElement") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnLauncher() override;

    Ref<component::Launcher> _launcherC;
};
