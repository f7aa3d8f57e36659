// The protective rings of the grow-up: bullets that circle their owner permanently, with one ring for each ball.
#pragma once

#include <deque>
#include <vector>

#include "game/esc/BaseElement.h"
#include "game/esc/components/Launchers.h"

class CyclicSkillElement : public BaseElement {
public:
    CyclicSkillElement() : BaseElement("CyclicSkillElement") {}

    // One more ring, of one of the four ball types of GrowTypes.
    void PushBall(int ballType);
    // Clears the rings, and leaves the slot.
    void RemoveElement();

    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override;

    void _AddBall(int ballType);
    // Calls `end` on every bullet of the rings.
    void _ClearRings(void (BaseBulletPrefab::*end)());

    Ref<component::Launcher> _launcherC;
    Ref<component::AnnularLauncher> _annularC; // null when the launcher table lacks the ring
    std::vector<int> _balls;
    std::deque<int> _pending; // one is fired each frame
    bool _isShown = true;
};
