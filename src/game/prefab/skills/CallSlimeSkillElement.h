// The monster calls others. The client only shows it: the server sends them.
#pragma once

#include "game/prefab/skills/SkillElement.h"

class CallSlimeSkillElement : public SkillElement {
public:
    CallSlimeSkillElement() : SkillElement("CallSlimeSkillElement") {}

private:
    bool _OnPlay() override;
    bool _IsRunning() const override { return _running; }
    void _OnLauncher() override;
    void _OnFinish() override;

    bool _running = false;
};
