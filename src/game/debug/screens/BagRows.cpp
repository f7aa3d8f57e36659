#include "app/layer/items/ItemsLayer.h"
#include "app/layer/package/PackageLayer.h"
#include "app/layer/task/TaskLayer.h"
#include "app/layer/task/TaskLists.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/Enums.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
constexpr int MegaBox = 90003;
constexpr int LastTaskLevel = 9;

void openBackpack(std::vector<record::BackpackItem> items) {
    G_ViewManager::Push(std::make_shared<PackageLayer>());
    EventManager::dispatchEvent(GC_BACKPACK{std::move(items)});
}

void openFullBackpack() {
    std::vector<record::BackpackItem> items{{MegaBox, 9999, ItemType::BOX, 111, Largest, ItemType::GOLD}};
    for (const int id : {90001, 90002, 30601}) items.push_back({id, 3, ItemType::BOX, 101});
    for (const int id : {20001, 20002, 70002}) items.push_back({id, 12, ItemType::EXP_CARD, 11, 40, ItemType::GOLD});
    for (int id = 500001; id <= 500019; ++id) items.push_back({id, 1, ItemType::WEAPON_TRIAL, 11, 30, ItemType::GOLD});
    openBackpack(std::move(items));
}

void openContents() {
    openFullBackpack();
    GC_BOX_DETAIL contents{.id = MegaBox};
    for (const int type : {ItemType::GOLD, ItemType::GEM, ItemType::ORE, ItemType::FUNGIBLE, ItemType::EXP})
        contents.items.push_back({.id = type, .count = 99'999, .itemType = type});
    contents.items.push_back({.id = 10024, .count = 30, .itemType = ItemType::WEAPONS_PIECE});
    EventManager::dispatchEvent(contents);
}

void openCatalogue() {
    std::vector<int> ids;
    for (int id = 5001; id <= 5023; ++id) ids.push_back(id);
    G_ViewManager::Push(std::make_shared<ItemsLayer>(ids, 5019));
}

record::Promotion sampleTask(int id, int state, int level = 0) {
    return {.id = id,
            .promotionType = level ? TaskLists::LevelTask : TaskLists::DayTask,
            .level = level,
            .stageCount = 1000,
            .doneCount = state ? 1000 : 999,
            .state = state,
            .rewardInfo = R"([{"itemType":6,"count":20},{"itemType":2,"count":9999},{"itemType":7,"count":500}])",
            .unlock = level < 8};
}

void fillTasks() {
    constexpr int Thresholds[] = {40, 60, 90, 120, 150, 500, 1000};
    GC_ACTIVE_LIST activity{.dayActive = 100, .weekActive = 620};
    for (const int points : Thresholds) {
        const int state = points == 40 ? 2 : points < 120 || points == 500;
        activity.boxList.push_back({points, points, state, {{.id = 1, .count = 30}, {.id = 8, .count = 9999}}});
    }
    EventManager::dispatchEvent(activity);
    GC_PROMOTION_DETAIL day{TaskLists::Daily}, growth{TaskLists::Growth};
    for (const int id : {6, 5, 7, 9, 8, 10, 12, 22, 28, 11}) day.promotions.push_back(sampleTask(id, id % 3));
    EventManager::dispatchEvent(day);
    constexpr int LevelTasks[] = {33, 34, 35, 37, 36, 41, 38, 42, 43, 45, 39, 44, 48, 51, 46, 49, 50, 66};
    for (int level = 1; level <= LastTaskLevel; ++level) {
        const int state = level < 3 ? 2 : level < 6;
        growth.promotions.push_back(sampleTask(LevelTasks[2 * level - 2], state, level));
        growth.promotions.push_back(sampleTask(LevelTasks[2 * level - 1], level < 3 ? 2 : 0, level));
        record::Promotion reward = sampleTask(100 + level, level < 3 ? 2 : 0, level);
        reward.promotionType = TaskLists::LevelReward;
        growth.promotions.push_back(reward);
    }
    EventManager::dispatchEvent(growth);
}

void openNoTasks() {
    EventManager::dispatchEvent(GC_ACTIVE_LIST{});
    for (const int list : {TaskLists::Daily, TaskLists::Growth}) EventManager::dispatchEvent(GC_PROMOTION_DETAIL{list});
    G_ViewManager::Push(std::make_shared<TaskLayer>());
}

void openTasks() {
    fillTasks();
    G_ViewManager::Push(std::make_shared<TaskLayer>());
}

void openGrowth() {
    fillTasks();
    UserInfo::setLevel(4);
    const auto page = std::make_shared<TaskLayer>();
    G_ViewManager::Push(page);
    page->chooseTab(TaskLayer::GrowthTab);
}

constexpr Row BagRowTable[] = {
    {"backpack", openFullBackpack}, {"backpack_empty", [] { openBackpack({}); }},
    {"box_contents", openContents}, {"battle_items", openCatalogue, Developers},
    {"tasks", openTasks},           {"tasks_empty", openNoTasks},
    {"growth_tasks", openGrowth},
};
} // namespace

std::span<const Row> bagRows() { return BagRowTable; }

} // namespace DebugScreens
