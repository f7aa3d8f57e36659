// The own gun's clip with its reload button and timer, and the area that a thrown weapon is aimed at.
#pragma once

#include "app/layer/fight/FightInfoPart.h"

namespace classic {

class FightInfoClip : public FightInfoPart {
public:
    FightInfoClip();

    // Keeps the throw area on the own player; once a frame.
    void UpdateArea(float mapScale);
    void RemoveThrowArea();
    // Where the tutorial's hand points.
    Vec2 ClipPlace() const;
};

} // namespace classic
