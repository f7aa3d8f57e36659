// Fills the four task stores of `DataManager` with the server's data about daily tasks, growth tasks and activity, and
// notifies the task pages of every change. It also claims rewards, and then asks the server for the new state.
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

    // Asks the server for everything. Its answers trigger the update events.
    static void ask();
    static void claimTask(int taskId);
    static void claimBox(int boxId);

    static bool isDayClaimable();
    static bool isGrowthClaimable();
    // Empty if the server's text can't be read.
    static std::vector<TaskReward> rewardsOf(const record::Promotion& task);

private:
    static void receiveActivity(const GC_ACTIVE_LIST& reply);
    static void receiveTasks(const GC_PROMOTION_DETAIL& reply);

    Connections _replies;
};
