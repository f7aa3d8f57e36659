// Throws the grenade gun's heavy grenade when its hero skill is released.
#pragma once

#include "game/esc/BaseElement.h"

class InfantrySkill;

class InfantrySkillElement : public BaseElement {
public:
    InfantrySkillElement() : BaseElement("InfantrySkillElement") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    // Null if the owner has another skill, or if the skill has nothing to throw.
    const InfantrySkill* _Skill() const;
};
