// The monster stands in a pose while the server heals it and protects it from all damage.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class QueenRecoveryHpSkill : public SkillElement {
public:
    QueenRecoveryHpSkill() : SkillElement("QueenRecoveryHpSkill", Takes::AtOnce) {}

private:
    bool _OnPlay() override;
    void _OnFinish() override;
};
