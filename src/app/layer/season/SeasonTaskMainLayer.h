// The page of the season's tasks, under the player's grade.
#pragma once

#include "game/ui/main/StackView.h"

class SeasonTaskMainLayer : public StackView {
public:
    static std::shared_ptr<SeasonTaskMainLayer> create() { return std::make_shared<SeasonTaskMainLayer>(); }

    SeasonTaskMainLayer();

private:
    void addHead(const Rect& head);
    void addTasks(const Rect& list);
};
