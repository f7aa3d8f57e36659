// Strikes that fall, one after another, where the target stands at that moment.
#pragma once

#include "game/prefab/skills/StrikesSkillElement.h"

class MeteoriteFollowSkillElement : public StrikesSkillElement {
public:
    MeteoriteFollowSkillElement() : StrikesSkillElement("MeteoriteFollowSkillElement") {}

private:
    bool _OnPlay() override;
    void _OnLauncher() override;
};
