// A skill's picture, which tells what the skill does when it is tapped.
#pragma once

#include "app/layer/skin/data/SkinSkillsManage.h"
#include "engine/Node.h"

class SkinSkillIcon : public Node {
public:
    static constexpr Size IconSize{108, 111};

    explicit SkinSkillIcon(const SkinSkill& skill);

    // As if it were tapped.
    void autoShow();

private:
    SkinSkill _skill;
};
