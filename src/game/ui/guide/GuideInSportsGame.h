// The lobby guide to the battle: one hint about the red portal, which the player may read or walk past.
#pragma once

#include "app/layer/guide/view/BaseGuideLayer.h"

class GuideInSportsGame : public BaseGuideLayer {
public:
    static std::shared_ptr<GuideInSportsGame> Create();

    GuideInSportsGame();

    // The player is on the way into a battle.
    void nextStep() override { finish(true); }
};
