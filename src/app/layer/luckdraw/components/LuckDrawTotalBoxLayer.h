// The day's draws as a bar, with a gift box at each of its three marks.
#pragma once

#include <array>

#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "engine/Node.h"

class LuckDrawBox;
class ProgressBar;

class LuckDrawTotalBoxLayer : public Node {
public:
    explicit LuckDrawTotalBoxLayer(float percentage = 0);

    LuckDrawBox& box(int index) const { return *_boxes[index - 1]; }
    void progressTo(float percent);
    // Each call adds ten percent, starting from the constructor's percentage, whatever the day's draws are.
    void progressIncreaseTen();

private:
    void addMilestone(int index);
    void unlockBoxes();

    std::shared_ptr<ProgressBar> _bar;
    std::array<std::shared_ptr<LuckDrawBox>, LuckDrawDataManager::BoxDraws.size()> _boxes;
    float _percentage;
};
