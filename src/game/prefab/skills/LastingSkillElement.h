// The base of the attacks that last for a while. The monster winds up, attacks for as long as the launcher says, and
// relaxes. The skill's `anim` names the animations for this.
#pragma once

#include "game/prefab/skills/SkillElement.h"

namespace component {
struct Delay;
}

class LastingSkillElement : public SkillElement {
public:
    void OnUpdate(float tick, float dt) override;

protected:
    using SkillElement::SkillElement;

    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
    void _OnLauncher() override;
    bool _IsRunning() const override { return _running || SkillElement::_IsRunning(); }
    // Called when the time is up, or when the attack is interrupted.
    void _OnFinish() override;
    void _OnExit() override { _RemoveEffect(); }

    // Each update from the release to the end.
    virtual void _OnCast() = 0;
    // Called when the attack has ended and the monster begins to relax.
    virtual void _OnEnded() {}
    // Removes everything that is visible, hurts or pulls.
    virtual void _RemoveEffect() = 0;

    component::Launcher& _Launcher() const { return *_launcherC; }
    // Seconds, from the launch.
    float _Duration() const;

private:
    Ref<component::Launcher> _launcherC;
    Ref<component::Delay> _endC;
    bool _running = false;
};
