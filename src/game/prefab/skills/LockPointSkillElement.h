// Shots that fly to where the target stands, lie there and explode.
#pragma once

#include "game/prefab/skills/StrikesSkillElement.h"

class LockPointSkillElement : public StrikesSkillElement {
public:
    LockPointSkillElement() : StrikesSkillElement("LockPointSkillElement") {}

private:
    bool _OnPlay() override;
    void _OnLauncher() override;
};
