#include "server/rules/Tasks.h"

#include "app/layer/promotion/PromotionState.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/layer/task/TaskLists.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "engine/Json.h"
#include "game/Enums.h"
#include "server/rules/Backpack.h"
#include "server/rules/Dates.h"
#include "server/rules/Equipment.h"
#include "server/rules/Guns.h"
#include "server/rules/Heroes.h"
#include "server/rules/Mail.h"
#include "server/rules/Promotions.h"
#include "server/rules/Rewards.h"
#include "server/rules/Season.h"
#include "server/rules/Vip.h"

namespace server {
namespace {

using record::StoredTasks;
using Prizes = std::vector<record::Reward>;
constexpr size_t DeedKinds = static_cast<size_t>(Deed::End);

struct Task {
    int id;
    Deed deed;
    int needed;
    int level;       // of the account; 0: a daily task
    int count;       // of activity points and dust, or of gold for a level's task
    int instead = 0; // the task that this one replaces when the player can't do it
};
constexpr Task Tasks[] = {
    {11, Deed::Visit, 1, 0, 10},        {6, Deed::Adventure, 1, 0, 20},      {5, Deed::Monster, 30, 0, 20},
    {7, Deed::Battle, 1, 0, 20},        {9, Deed::Rival, 3, 0, 30},          {8, Deed::Enhance, 1, 0, 30},
    {24, Deed::Rival, 8, 0, 30, 8},     {10, Deed::OpenBox, 1, 0, 10},       {12, Deed::Purchase, 1, 0, 10},
    {22, Deed::GunLevel, 1, 0, 30},     {23, Deed::Monster, 100, 0, 30, 22}, {28, Deed::GunSkin, 1, 0, 10},
    {33, Deed::Adventure, 1, 1, 50},    {34, Deed::GunLevel, 1, 1, 50},      {35, Deed::HeroChoice, 1, 2, 60},
    {37, Deed::Monster, 50, 2, 60},     {36, Deed::Friend, 1, 3, 80},        {41, Deed::Battle, 1, 3, 80},
    {38, Deed::GunLevel, 3, 4, 100},    {42, Deed::Rival, 5, 4, 100},        {43, Deed::Adventure, 5, 5, 120},
    {45, Deed::Enhance, 5, 5, 120},     {39, Deed::GunSkin, 1, 6, 150},      {44, Deed::Monster, 300, 6, 150},
    {48, Deed::Battle, 5, 7, 180},      {51, Deed::Friend, 3, 7, 180},       {46, Deed::GunLevel, 8, 8, 200},
    {49, Deed::Adventure, 15, 8, 200},  {50, Deed::Rival, 25, 9, 250},       {66, Deed::Enhance, 20, 9, 250},
    {52, Deed::Monster, 1000, 10, 300}, {54, Deed::Victory, 1, 10, 300},
};
constexpr int TopLevel = 10;
constexpr int FirstLevelReward = 101; // its id, for level 1
constexpr int StepOfMaxExp = 100;     // how much more each level needs than the one before

struct ActivityBox {
    int id;
    int points;
    std::vector<std::pair<int, int>> items; // type and count
};
const std::vector<ActivityBox> Boxes{
    {701, 40, {{ItemType::GOLD, 60}}},
    {702, 60, {{ItemType::GOLD, 80}, {ItemType::EXP, 20}}},
    {703, 90, {{ItemType::GOLD, 100}, {ItemType::GEM, 2}}},
    {704, 120, {{ItemType::GOLD, 150}, {ItemType::GEM, 3}}},
    {705, 150, {{ItemType::GOLD, 250}, {ItemType::GEM, 5}, {ItemType::ORE, 30}}},
    {706, 500, {{ItemType::GEM, 15}, {ItemType::ORE, 100}}},
    {707, 1000, {{ItemType::GOLD, 1500}, {ItemType::GEM, 30}}},
};
bool isWeekly(const ActivityBox& box) { return box.points >= TaskLists::WeeklyPoints; }

// What a match earns towards the next level.
int experienceOf(Deed deed) {
    switch (deed) {
        case Deed::Adventure:
        case Deed::Battle:
            return 30;
        case Deed::Monster:
            return 1;
        case Deed::Rival:
            return 5;
        case Deed::Victory:
            return 40;
        default:
            return 0;
    }
}

bool isClaimed(const StoredTasks& tasks, int id) { return std::ranges::count(tasks.claimed, id) > 0; }

std::vector<int> claimedBoxes(const Account& account, bool weekly) {
    std::vector<int> ids;
    for (const int id : account.tasks.claimed) {
        const auto box = std::ranges::find(Boxes, id, &ActivityBox::id);
        if (box != Boxes.end() && isWeekly(*box) == weekly) ids.push_back(id);
    }
    return ids;
}

int stateOf(const StoredTasks& tasks, int id, bool isDone) {
    if (isClaimed(tasks, id)) return PromotionState::Received;
    return isDone ? PromotionState::Claimable : PromotionState::NotDone;
}

int doneOf(const Account& account, const Task& task) {
    const auto& deeds = task.level == 0 ? account.tasks.deedsToday : account.tasks.deeds;
    // For friends, the present number counts.
    const int done =
        task.deed == Deed::Friend ? static_cast<int>(account.friends.size()) : deeds[static_cast<size_t>(task.deed)];
    return std::min(done, task.needed);
}

Prizes prizesOf(const Task& task) {
    if (task.level > 0) return {{ItemType::GOLD, ItemType::GOLD, task.count}};
    return {{ItemType::ACTIVITY, ItemType::ACTIVITY, task.count},
            {ItemType::ORE, ItemType::ORE, task.count},
            {ItemType::EXP, ItemType::EXP, task.count}};
}

Prizes prizesOf(const ActivityBox& box) {
    Prizes prizes;
    for (const auto& [type, count] : box.items) prizes.push_back({type, type, count});
    return prizes;
}

int pointsFor(const StoredTasks& tasks, const ActivityBox& box) {
    return isWeekly(box) ? tasks.weekActive : tasks.dayActive;
}

int stateOf(const StoredTasks& tasks, const ActivityBox& box) {
    return stateOf(tasks, box.id, pointsFor(tasks, box) >= box.points);
}

int stateOf(const Account& account, const Task& task) {
    return stateOf(account.tasks, task.id, doneOf(account, task) >= task.needed);
}

// Guns are painted in the first generation's lobby alone, and gear is enhanced in the village.
bool isFor(const Player& player, const Task& task) {
    if (task.deed == Deed::GunSkin) return Guns::serve(player);
    return task.deed != Deed::Enhance || !Guns::serve(player);
}

// False if there is nothing left to raise.
bool canDo(const Player& player, const Task& task) {
    if (!isFor(player, task)) return false;
    if (task.deed == Deed::Enhance) return canEnhance(player.account);
    if (task.deed != Deed::GunLevel) return true;
    return Guns::serve(player) ? Guns::canRise(player.account) : Heroes::canRise(player.account);
}

// Whether the task is on today's list. One that can't be done is replaced by another; a completed one stays.
bool isGiven(const Player& player, const Task& task) {
    if (task.level > 0) return isFor(player, task);
    const Account& account = player.account;
    if (task.instead) return !isGiven(player, *std::ranges::find(Tasks, task.instead, &Task::id));
    const auto* other = std::ranges::find(Tasks, task.id, &Task::instead);
    if (other == std::end(Tasks)) return isFor(player, task) || doneOf(account, task) >= task.needed;
    if (stateOf(account, *other) == PromotionState::Received) return false;
    return doneOf(account, task) >= task.needed ||
           (canDo(player, task) && stateOf(account, *other) == PromotionState::NotDone);
}

// Mails what the ending day or week would still have paid. Completed tasks' points count first, since they fill boxes.
void mailUnclaimed(const Player& player, bool dayEnds, bool weekEnds) {
    Account& account = player.account;
    StoredTasks& tasks = account.tasks;
    record::Mail mail{.title = "TaskMailTitle", .content = "TaskMail"};
    for (const Task& task : Tasks) {
        if (!dayEnds || task.level > 0 || stateOf(account, task) != PromotionState::Claimable || !isGiven(player, task))
            continue;
        tasks.dayActive += task.count;
        tasks.weekActive += task.count;
        for (const record::Reward& prize : prizesOf(task)) {
            if (prize.itemType != ItemType::ACTIVITY) enclose(mail, {prize.id, prize.itemType, prize.count});
        }
    }
    for (const ActivityBox& box : Boxes) {
        if (!(isWeekly(box) ? weekEnds : dayEnds) || stateOf(tasks, box) != PromotionState::Claimable) continue;
        tasks.claimed.push_back(box.id);
        for (const auto& [type, count] : box.items) enclose(mail, {type, type, count});
    }
    if (!mail.items.empty()) fileMail(account, std::move(mail));
}

// Each week has its own points and boxes. Those of the last week are kept: if the clock was ahead, that week goes on.
void turnTo(Account& account, int week) {
    StoredTasks& tasks = account.tasks;
    record::StoredWeek past{tasks.week, tasks.weekActive};
    for (const ActivityBox& box : Boxes) {
        if (isWeekly(box) && std::erase(tasks.claimed, box.id) > 0) past.claimed.push_back(box.id);
    }
    const record::StoredWeek other = std::exchange(account.otherWeek, past);
    const record::StoredWeek next = other.week == week ? other : record::StoredWeek{week};
    tasks.week = week;
    tasks.weekActive = next.active;
    tasks.claimed.insert(tasks.claimed.end(), next.claimed.begin(), next.claimed.end());
}

// Begins a new day and week when they have come.
StoredTasks& tasksOf(const Player& player) {
    Account& account = player.account;
    StoredTasks& tasks = account.tasks;
    tasks.deeds.resize(DeedKinds);
    tasks.deedsToday.resize(DeedKinds);
    const bool dayEnds = isOver(account, tasks.day, dateOf);
    const bool weekEnds = isOver(account, tasks.week, account.otherWeek.week, weekOf);
    if (dayEnds || weekEnds) mailUnclaimed(player, dayEnds, weekEnds);
    if (weekEnds) turnTo(account, weekOf());
    if (!dayEnds) return tasks;
    tasks.day = dateOf();
    tasks.dayActive = 0;
    tasks.deedsToday.assign(DeedKinds, 0);
    tasks.deedsToday[static_cast<size_t>(Deed::Visit)] = 1;
    for (const Task& task : Tasks) {
        if (task.level == 0) std::erase(tasks.claimed, task.id);
    }
    for (const ActivityBox& box : Boxes) {
        if (!isWeekly(box)) std::erase(tasks.claimed, box.id);
    }
    return tasks;
}

Prizes prizesOfLevel(int level) {
    return {{ItemType::GOLD, ItemType::GOLD, 100 * level}, {ShopDefinition::SmallBox, ItemType::BOX, 1}};
}

std::string describe(const Player& player, const Prizes& prizes) {
    Json list = Json::array();
    for (const record::Reward& prize : usefulTo(player, prizes))
        list.push(Json::object({{"itemType", prize.itemType}, {"itemId", prize.id}, {"count", prize.count}}));
    return list.dump();
}

record::Promotion row(const Player& player, const Task& task) {
    const Account& account = player.account;
    const int done = doneOf(account, task);
    return {.id = task.id,
            .promotionType = task.level == 0 ? TaskLists::DayTask : TaskLists::LevelTask,
            .level = task.level,
            .stageCount = task.needed,
            .doneCount = done,
            .state = stateOf(account.tasks, task.id, done >= task.needed),
            .rewardInfo = describe(player, prizesOf(task)),
            .unlock = account.info.level >= task.level};
}

// A level's own reward waits for all of its tasks.
record::Promotion rowOfLevel(const Player& player, int level) {
    const Account& account = player.account;
    const bool isReached = account.info.level >= level;
    const bool isDone = isReached && std::ranges::all_of(Tasks, [&](const Task& task) {
                            return task.level != level || !isFor(player, task) || doneOf(account, task) >= task.needed;
                        });
    const int id = FirstLevelReward + level - 1;
    return {.id = id,
            .promotionType = TaskLists::LevelReward,
            .level = level,
            .stageCount = 1,
            .doneCount = isDone,
            .state = stateOf(account.tasks, id, isDone),
            .rewardInfo = describe(player, prizesOfLevel(level)),
            .unlock = isReached};
}

void listTasks(Player& player, const CG_PROMOTION_DETAIL& request) {
    if (showPromotion(player, request.promotionId)) return;
    GC_PROMOTION_DETAIL reply{request.promotionId};
    tasksOf(player);
    const bool isDaily = request.promotionId == TaskLists::Daily;
    if (!isDaily && request.promotionId != TaskLists::Growth) return player.send(reply);
    for (const Task& task : Tasks) {
        if ((task.level == 0) == isDaily && isGiven(player, task)) reply.promotions.push_back(row(player, task));
    }
    for (int level = 1; !isDaily && level <= TopLevel; ++level) reply.promotions.push_back(rowOfLevel(player, level));
    player.send(reply);
}

void listActivity(Player& player, const CG_ACTIVE_PROMOTION&) {
    const StoredTasks& tasks = tasksOf(player);
    GC_ACTIVE_LIST reply{tasks.dayActive, tasks.weekActive};
    for (const ActivityBox& box : Boxes) {
        record::ActiveBox& shown =
            reply.boxList.emplace_back(record::ActiveBox{box.id, box.points, stateOf(tasks, box)});
        for (const record::Reward& prize : usefulTo(player, prizesOf(box)))
            shown.items.push_back({.id = prize.id, .count = prize.count, .itemType = prize.itemType});
    }
    player.send(reply);
}

} // namespace

std::vector<int> taskIds(bool daily) {
    std::vector<int> ids;
    for (const Task& task : Tasks) {
        if ((task.level == 0) == daily) ids.push_back(task.id);
    }
    return ids;
}

std::vector<record::Promotion> dailyTasks(const Player& player) {
    tasksOf(player);
    std::vector<record::Promotion> rows;
    for (const Task& task : Tasks) {
        if (task.level == 0 && isGiven(player, task)) rows.push_back(row(player, task));
    }
    return rows;
}

void closeDayOfTasks(Player& player) {
    const int before = player.account.mailsWritten;
    tasksOf(player);
    if (player.account.mailsWritten > before) player.send(GC_NO_READ_MAIL{});
}

GC_GET_REWARD claimActivityBox(Player& player, int boxId) {
    StoredTasks& tasks = tasksOf(player);
    const auto box = std::ranges::find(Boxes, boxId, &ActivityBox::id);
    if (box == Boxes.end()) return refuseReward(player, "InvalidRequest", boxId);
    if (isClaimed(tasks, box->id)) return refuseReward(player, "AlreadyClaimed", box->id);
    if (pointsFor(tasks, *box) < box->points) return refuseReward(player, "TaskNotDone", box->id);
    tasks.claimed.push_back(box->id);
    return payReward(player, prizesOf(*box), box->id);
}

std::vector<int> claimedBoxesOfDay(const Account& account) { return claimedBoxes(account, false); }
std::vector<int> claimedBoxesOfWeek(const Account& account) { return claimedBoxes(account, true); }

GC_GET_REWARD claimTask(Player& player, int taskId) {
    StoredTasks& tasks = tasksOf(player);
    const int level = taskId - FirstLevelReward + 1;
    const auto task = std::ranges::find(Tasks, taskId, &Task::id);
    const bool isTask = task != std::end(Tasks) && isGiven(player, *task);
    if (!isTask && (level < 1 || level > TopLevel)) return refuseReward(player, "InvalidRequest");
    const record::Promotion wanted = isTask ? row(player, *task) : rowOfLevel(player, level);
    if (isClaimed(tasks, wanted.id)) return refuseReward(player, "AlreadyClaimed");
    if (wanted.state == 0 || !wanted.unlock) return refuseReward(player, "TaskNotDone");
    tasks.claimed.push_back(wanted.id);
    return payReward(player, isTask ? prizesOf(*task) : prizesOfLevel(level));
}

void noteDeed(Player& player, Deed deed, int times) {
    if (times <= 0) return;
    StoredTasks& tasks = tasksOf(player);
    const auto kind = static_cast<size_t>(deed);
    tasks.deeds[kind] += times;
    tasks.deedsToday[kind] += times;
    if (const int experience = experienceOf(deed))
        giveExperience(player, static_cast<int>(experience * times * cardFactor(player.account, ItemType::EXP_CARD) *
                                                vipBonusOf(player.account).exp));
    dropCandy(player, deed, times);
}

void giveActivity(Player& player, int points) {
    StoredTasks& tasks = tasksOf(player);
    tasks.dayActive += points;
    tasks.weekActive += points;
}

void giveExperience(Player& player, int amount) {
    gainSeasonExperience(player, static_cast<int>(std::lround(amount * vipBonusOf(player.account).seasonExp)));
    record::UserInfo& info = player.account.info;
    const int before = info.level;
    info.exp += amount;
    while (info.exp >= info.maxExp) {
        info.exp -= info.maxExp;
        info.maxExp += StepOfMaxExp;
        ++info.level;
    }
    player.send(GC_LEVEL_UP{before, info.level, info.exp, info.maxExp, toInt(info.gold)});
    if (info.level > before) Guns::unlock(player);
}

void answerTasks(World& world) {
    world.on<CG_ACTIVE_PROMOTION>(listActivity);
    world.on<CG_PROMOTION_DETAIL>(listTasks);
    world.on<CG_GET_ACTIVE_BOX>(
        [](Player& player, auto& request) { player.send(claimActivityBox(player, request.boxId)); });
    world.on<CG_GET_PROMOTION_REWARD>([](Player& player, auto& request) {
        if (!claimPromotion(player, request.promotionId)) player.send(claimTask(player, request.promotionId));
    });
}

} // namespace server
