// The base of the attacks that strike one place after another. Each strike has a launcher of its own, which stays until
// the next release: one launcher would fire once an update only.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class StrikesSkillElement : public SkillElement {
protected:
    using SkillElement::SkillElement;

    // Calls `_OnLauncher` that many times, as long as the monster lives. Replaces what was left of the last release.
    void _BeginStrikes(float delay, int times, float spaceTime);
    void _StopStrikes();
    // Fires the skill's launcher there, at the next update; until then it can be changed.
    component::Launcher& _AddLauncher(Vec2 point);

    void _OnExit() override { _RemoveLaunchers(); }

private:
    void _RemoveLaunchers();

    std::vector<Ref<::Entity>> _launcherEArray;
};
