// The monster burrows, and comes up under a player's feet. Until then nobody can see or hit it.
#pragma once

#include "game/prefab/skills/HitArea.h"
#include "game/prefab/skills/SkillElement.h"

class DigHoleSkillElement : public SkillElement {
public:
    DigHoleSkillElement() : SkillElement("DigHoleSkillElement") {}

    void OnUpdate(float tick, float dt) override;

private:
    // Longer than it takes to come up: each touch hurts once.
    static constexpr int HitInterval = 600;

    bool _OnPlay() override;
    void _OnLauncher() override;
    void _OnFinish() override;
    void _OnExit() override { _RemoveEffect(); }
    void _Arrive();
    void _RemoveEffect();

    Vec2 _targetPoint;
    std::shared_ptr<Node> _warn;
    HitArea _area{*this, HitInterval};
};
