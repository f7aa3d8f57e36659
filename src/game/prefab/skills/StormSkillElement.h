// The monster spins, and a storm around it hurts everybody inside. The storm grows first, over a mark on the ground.
#pragma once

#include "game/prefab/skills/HitArea.h"
#include "game/prefab/skills/SkillElement.h"

class StormSkillElement : public SkillElement {
public:
    StormSkillElement() : SkillElement("StormSkillElement") {}

    void OnUpdate(float tick, float dt) override;

private:
    static constexpr int HitInterval = 40;

    bool _OnPlay() override;
    bool _IsRunning() const override { return _running; }
    void _OnFinish() override;
    void _OnExit() override { _RemoveEffect(); }

    void _AddEffect();
    void _AddBody();
    void _RemoveEffect();
    void _ScaleSkin(float scale) const;

    bool _running = false;
    Weak<Node> _effect;
    Weak<Node> _mark;
    Weak<BaseDynamicBody> _body;
    HitArea _area{*this, HitInterval};
};
