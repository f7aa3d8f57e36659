// The monster vanishes in a glare of frost, and appears at the place that the server has chosen.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class Sprite;

class IceFlashSkillElement : public SkillElement {
public:
    IceFlashSkillElement() : SkillElement("IceFlashSkillElement", Takes::AtOnce) {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    bool _OnPlay() override;
    bool _IsRunning() const override { return _base != nullptr; }
    void _OnFinish() override;
    void _OnExit() override { _RemoveEffect(); }

    void _OnFlash();
    void _OnFlashing();
    void _OnFlashEnd();
    void _RemoveEffect();

    Vec2 _targetPoint;
    std::shared_ptr<Sprite> _frost; // in front of the monster
    std::shared_ptr<Sprite> _base;  // behind it
};
