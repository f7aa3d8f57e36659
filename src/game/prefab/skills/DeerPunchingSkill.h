// The look of the reindeer's charge: a wind-up, then the run. The charge itself, with its hits and its end, belongs to
// the buff that brings it.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class DeerPunchingSkill : public SkillElement {
public:
    DeerPunchingSkill() : SkillElement("DeerPunchingSkill") {}

    void OnUpdate(float tick, float dt) override;
    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    bool _OnPlay() override;
};
