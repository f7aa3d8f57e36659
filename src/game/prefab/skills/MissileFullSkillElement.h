// A rain of missiles over the whole room. Some monsters visibly fire the first three.
#pragma once

#include "game/prefab/skills/StrikesSkillElement.h"

class MissileFullSkillElement : public StrikesSkillElement {
public:
    MissileFullSkillElement() : StrikesSkillElement("MissileFullSkillElement") {}

private:
    bool _OnPlay() override;
    void _OnLauncher() override;
    void _DrawPlaces();

    // The missiles that rise from the monster's back.
    void _PlayLaunch();
    void _CreateTail(float delay, float offsetX, bool right);

    std::vector<Vec2> _places; // of the missiles that are still to fall
};
