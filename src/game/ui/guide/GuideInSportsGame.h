// The lobby guide to the battle: one hint about the way there, which the player may read or ignore. It lies on the
// lobby's page, below anything that opens over the page.
#pragma once

#include "app/layer/guide/view/BaseGuideLayer.h"

class GuideInSportsGame : public BaseGuideLayer {
public:
    static std::shared_ptr<GuideInSportsGame> Create();

    GuideInSportsGame();

    void addToScene() override;
    // The player is on the way into a battle.
    void nextStep() override { finish(true); }

private:
    void _CountReading();

    int _secondsRead = 0;
};
