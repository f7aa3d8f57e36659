#include "app/layer/task/TaskDataManager.h"

#include <algorithm>

#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/layer/promotion/PromotionState.h"
#include "app/layer/task/LevelState.h"
#include "app/layer/task/TaskLists.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/AskServer.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {
constexpr int HighestLevel = 1000;

PromotionStores& taskStores() { return DataManager::promotions(); }

void storeActivity(ActiveData& store, int points, std::vector<record::ActiveBox> boxes) {
    store = {.active = points, .boxlist = std::move(boxes)};
    store.state = std::ranges::count(store.boxlist, PromotionState::Claimable, &record::ActiveBox::state) > 0;
}

void storeDayTasks(std::vector<record::Promotion> tasks) {
    PromotionState::putClaimableFirst(tasks);
    taskStores().dayPromotionData = std::move(tasks);
    EventManager::dispatchEvent(UPDATE_DAY_LIST{});
}

void storeLevelTasks(const std::vector<record::Promotion>& tasks) {
    std::vector<LevelPromotion> levels;
    for (const record::Promotion& task : tasks) {
        if (task.level < 1 || task.level > HighestLevel) {
            logError("[TaskDataManager] task {} is of level {}", task.id, task.level);
            continue;
        }
        const auto place = static_cast<size_t>(task.level);
        while (levels.size() < place) levels.emplace_back().reward.level = static_cast<int>(levels.size());
        LevelPromotion& entry = levels[place - 1];
        task.promotionType == TaskLists::LevelReward ? void(entry.reward = task) : entry.promotion.push_back(task);
    }
    taskStores().levelPromotionData = std::move(levels);
    EventManager::dispatchEvent(UPDATE_LEVEL_DATA{});
}
} // namespace

TaskDataManager& TaskDataManager::getInstance() { return Modules::get<TaskDataManager>(); }

TaskDataManager::TaskDataManager() {
    using EventManager::addEventListener;
    _replies += addEventListener<GC_ACTIVE_LIST>(receiveActivity);
    _replies += addEventListener<GC_PROMOTION_DETAIL>(receiveTasks);
    _replies += addEventListener<ASK_ANEW>(&ask);
    _replies += addEventListener<GC_UNLOCK_WEAPON>([](const GC_UNLOCK_WEAPON& unlocked) {
        for (const int weapon : unlocked.weaponIdList) GetWeaponModuleInstance().GetNewWeapon(weapon);
    });
}

void TaskDataManager::ask() {
    SendCG_ACTIVE_PROMOTION();
    for (const int list : {TaskLists::Daily, TaskLists::Growth}) SendCG_PROMOTION_DETAIL({list});
}

void TaskDataManager::claimTask(int taskId) {
    askServer<GC_GET_REWARD>(CG_GET_PROMOTION_REWARD{.promotionId = taskId, .stageId = 0}, &ask);
}

void TaskDataManager::claimBox(int boxId) { askServer<GC_GET_REWARD>(CG_GET_ACTIVE_BOX{boxId}, &ask); }

bool TaskDataManager::isDayClaimable() {
    const PromotionStores& stores = taskStores();
    return stores.dayActiveData.state || stores.weekActiveData.state ||
           std::ranges::count(stores.dayPromotionData, PromotionState::Claimable, &record::Promotion::state) > 0;
}

bool TaskDataManager::isGrowthClaimable() {
    return std::ranges::any_of(taskStores().levelPromotionData, LevelState::isClaimable);
}

std::vector<TaskReward> TaskDataManager::rewardsOf(const record::Promotion& task) {
    std::vector<TaskReward> rewards;
    const std::optional<Json> list = Json::parse(task.rewardInfo);
    if (!list) return rewards;
    for (const Json& reward : list->items())
        rewards.push_back({reward["itemType"].asInt(), reward["itemId"].asInt(), reward["count"].asInt()});
    return rewards;
}

void TaskDataManager::receiveActivity(const GC_ACTIVE_LIST& reply) {
    std::vector<record::ActiveBox> day, week;
    for (const record::ActiveBox& box : reply.boxList)
        (box.active >= TaskLists::WeeklyPoints ? week : day).push_back(box);
    storeActivity(taskStores().dayActiveData, reply.dayActive, std::move(day));
    storeActivity(taskStores().weekActiveData, reply.weekActive, std::move(week));
    EventManager::dispatchEvent(UPDATE_DAY_ACTIVE{});
    EventManager::dispatchEvent(UPDATE_WEEK_ACTIVE{});
}

void TaskDataManager::receiveTasks(const GC_PROMOTION_DETAIL& reply) {
    if (reply.promotionId == TaskLists::Daily) storeDayTasks(reply.promotions);
    if (reply.promotionId == TaskLists::Growth) storeLevelTasks(reply.promotions);
}
