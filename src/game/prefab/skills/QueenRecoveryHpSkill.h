// The monster stands in a pose while the server heals it and lets nothing hurt it.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class QueenRecoveryHpSkill : public SkillElement {
public:
    QueenRecoveryHpSkill() : SkillElement("QueenRecoveryHpSkill", Takes::AtOnce) {}

private:
    bool _OnPlay() override;
    void _OnFinish() override;
};
