// Leads through the season page: its entry, the experience, the levels, the gold pass, and some of the rewards. Most
// steps only explain something, and any tap on the screen leads on.
#pragma once

#include "app/layer/guide/view/PointGuideLayer.h"

class SeasonGuidLayer : public PointGuideLayer {
public:
    using PointGuideLayer::PointGuideLayer;

    // The whole list of rewards is shown above the dark mask.
    void addTriggerNode(Node& node, ClickFunc clickFunc = {}, int z = 0) override;

protected:
    void onClick() override;
    void onStep(int step, Vec2 lit) override;

private:
    void showExperience(Vec2 lit);
    void showLevels();
    void showPass(Vec2 lit);
    void showScrolling();
    void showReward(Vec2 lit, int level);
};
