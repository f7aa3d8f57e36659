// Fills the four task stores of `DataManager` with what the server tells of daily tasks, growth tasks and activity, and
// tells the task pages of every change. It also claims, and then asks how things stand.
#pragma once

#include <vector>

#include "engine/Signal.h"

struct GC_ACTIVE_LIST;
struct GC_PROMOTION_DETAIL;
namespace record {
struct Promotion;
}

struct TaskReward {
    int itemType = 0;
    int id = 0;
    int count = 0;
};

class TaskDataManager {
public:
    static TaskDataManager& getInstance();
    TaskDataManager();

    // Asks for everything; the answers raise the update events.
    static void ask();
    static void claimTask(int taskId);
    static void claimBox(int boxId);

    static bool isDayClaimable();
    static bool isGrowthClaimable();
    // None when the server's text can't be read.
    static std::vector<TaskReward> rewardsOf(const record::Promotion& task);

private:
    static void receiveActivity(const GC_ACTIVE_LIST& reply);
    static void receiveTasks(const GC_PROMOTION_DETAIL& reply);

    Connections _replies;
};
