// Drags everybody to the monster, and then bursts into splinters of ice.
#pragma once

#include "game/prefab/skills/BlackHolePull.h"
#include "game/prefab/skills/LastingSkillElement.h"

class IceStormSkillElement : public LastingSkillElement {
public:
    IceStormSkillElement() : LastingSkillElement("IceStormSkillElement") {}

private:
    bool _OnPlay() override;
    void _OnLauncher() override;
    void _OnCast() override;
    void _OnEnded() override;
    void _RemoveEffect() override { _pull.End(); }

    BlackHolePull _pull;
};
