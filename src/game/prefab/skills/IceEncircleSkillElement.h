// A guard of ice balls that circles the monster for a while.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class IceEncircleSkillElement : public SkillElement {
public:
    IceEncircleSkillElement() : SkillElement("IceEncircleSkillElement", Takes::AtOnce) {}

    // Clears the balls, and leaves the slot.
    void RemoveElement();

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnExit() override;
    void _AddBall();
    // Calls `end` on every ball.
    void _ClearBalls(void (BaseBulletPrefab::*end)());

    Ref<component::Launcher> _launcherC;
    Ref<component::AnnularLauncher> _annularC; // null when the launcher table lacks the ring
};
