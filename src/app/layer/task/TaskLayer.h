// The task page with its two tabs: the daily tasks and the map of growth tasks. It opens from the main menu.
#pragma once

#include "game/ui/main/StackView.h"

class RadioGroup;

class TaskLayer : public StackView {
public:
    static constexpr int DayTab = 1;
    static constexpr int GrowthTab = 2;

    TaskLayer();

    // Always opens on the daily tasks.
    void Show() override;
    void chooseTab(int index);
    void updateRedTip();

private:
    std::shared_ptr<RadioGroup> _tabs;
    std::vector<std::shared_ptr<Node>> _pages;
};
