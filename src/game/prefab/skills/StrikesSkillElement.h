// The base of the attacks that strike one place after another. Each strike has its own launcher, because a launcher can
// fire only once per update. The launchers stay until the next release.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class StrikesSkillElement : public SkillElement {
protected:
    using SkillElement::SkillElement;

    // Calls `_OnLauncher` that many times, as long as the monster lives. Replaces what was left of the last release.
    void _BeginStrikes(float delay, int times, float spaceTime);
    void _StopStrikes();
    // Adds a launcher that fires at `point` in the next update. Until then the caller can change it.
    component::Launcher& _AddLauncher(Vec2 point);

    void _OnExit() override { _RemoveLaunchers(); }

private:
    void _RemoveLaunchers();

    std::vector<Ref<::Entity>> _launcherEArray;
};
