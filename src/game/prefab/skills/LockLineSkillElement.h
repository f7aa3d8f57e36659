// A beam that ties the monster to its target, and hurts until the target gets away.
#pragma once

#include "game/prefab/skills/LastingSkillElement.h"

class BulletAnim;

class LockLineSkillElement : public LastingSkillElement {
public:
    LockLineSkillElement() : LastingSkillElement("LockLineSkillElement") {}

private:
    void _OnLauncher() override;
    void _OnCast() override;
    void _OnEnded() override { _RemoveEffect(); }
    void _RemoveEffect() override;
    void _Break(std::string_view why);

    std::shared_ptr<BulletAnim> _beam; // null while there is none
    int _updates = 0;                  // since the last hit
};
