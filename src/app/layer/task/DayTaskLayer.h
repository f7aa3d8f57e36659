// The page of the daily tasks: the activity of the day and the week with the boxes that it opens, and the list of
// tasks.
#pragma once

#include <array>

#include "app/layer/BaseLayer.h"

class ProgressBar;
class ScrollView;
class TaskBoxNode;
class UILanguageLabel;
struct ActiveData;
struct GC_GET_REWARD;
namespace record {
struct Promotion;
}

class DayTaskLayer : public BaseLayer {
public:
    static constexpr Size PageSize{1120, 640};
    static constexpr size_t DayBoxes = 5;

    DayTaskLayer();

private:
    static constexpr size_t WeekBoxes = 2;
    struct BoxPlace {
        Vec2 at;
        std::shared_ptr<TaskBoxNode> box;
        std::shared_ptr<UILanguageLabel> threshold;
    };

    void addDayPanel();
    void addWeekPanel();
    void addBoxPlace(BoxPlace& place, Node& panel, Vec2 at, float thresholdY);
    static void showBoxes(std::span<BoxPlace> places, const ActiveData& data);
    void updateDayActive();
    void updateWeekActive();
    void updateDayList();
    std::shared_ptr<Node> createRow(const record::Promotion& task);
    std::shared_ptr<Node> createRowEnd(const record::Promotion& task);
    void claimTask(int taskId);
    void receiveReward(const GC_GET_REWARD& reply);

    std::shared_ptr<UILanguageLabel> _dayLabel;
    std::shared_ptr<UILanguageLabel> _weekLabel;
    std::shared_ptr<ProgressBar> _bar;
    std::array<BoxPlace, DayBoxes> _dayBoxes;
    std::array<BoxPlace, WeekBoxes> _weekBoxes;
    std::shared_ptr<ScrollView> _list;
    bool _canClaim = true;
};
