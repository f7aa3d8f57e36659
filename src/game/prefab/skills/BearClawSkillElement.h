// A swipe of the claw at arm's length. A mark on the ground shows the place beforehand.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class BearClawSkillElement : public SkillElement {
public:
    BearClawSkillElement() : SkillElement("BearClawSkillElement") {}

    void OnUpdate(float tick, float dt) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnLauncher() override;
    void _OnExit() override { _RemoveWarn(); }
    void _RemoveWarn();

    Ref<component::Launcher> _launcherC;
    Size _size;
    float _rad = 0;
    std::shared_ptr<Node> _warn;
};
