#include "app/layer/task/TaskLists.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Tasks.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class TaskRules : public RulesTest {
protected:
    enum State { InProgress, Claimable, Claimed };

    record::Promotion task(int list, int id) {
        const auto rows = ask<GC_PROMOTION_DETAIL>(caller, CG_PROMOTION_DETAIL{list}).promotions;
        const auto row = std::ranges::find(rows, id, &record::Promotion::id);
        EXPECT_NE(row, rows.end()) << id;
        return row == rows.end() ? record::Promotion{} : *row;
    }
    std::string claim(int id) { return ask<GC_GET_REWARD>(caller, CG_GET_PROMOTION_REWARD{id}).msg; }
    std::string claimBox(int id) { return ask<GC_GET_REWARD>(caller, CG_GET_ACTIVE_BOX{id}).msg; }

    Caller& caller = visitor("phone");
};

constexpr int Visit = 11, Adventure = 6, Monsters = 5, Rivals = 9;
constexpr int FirstAdventure = 33, FirstGunLevel = 34, LevelOne = 101, LevelTwo = 102;
constexpr int FirstFriend = 36;
constexpr int WoodenBox = 701;

TEST_F(TaskRules, DeedsFinishTheDaysTasksWhosePointsOpenABox) {
    EXPECT_EQ(task(TaskLists::Daily, Visit).state, Claimable);
    EXPECT_EQ(claim(Adventure), "TaskNotDone");
    EXPECT_EQ(claimBox(WoodenBox), "TaskNotDone");
    noteDeed(playerOf(caller), Deed::Adventure);
    noteDeed(playerOf(caller), Deed::Monster, 45);
    EXPECT_EQ(task(TaskLists::Daily, Monsters).doneCount, 30);
    for (const int id : {Visit, Adventure, Monsters}) EXPECT_EQ(claim(id), "");
    EXPECT_EQ(claim(Adventure), "AlreadyClaimed");
    EXPECT_EQ(claim(9999), "InvalidRequest");

    const auto activity = ask<GC_ACTIVE_LIST>(caller, CG_ACTIVE_PROMOTION{});
    EXPECT_EQ(std::tuple(activity.dayActive, activity.weekActive, activity.boxList[0].state),
              std::tuple(50, 50, Claimable));
    const int64_t gold = playerOf(caller).account.info.gold;
    EXPECT_EQ(claimBox(WoodenBox), "");
    EXPECT_EQ(claimBox(WoodenBox), "AlreadyClaimed");
    EXPECT_EQ(playerOf(caller).account.info.gold, gold + 60);

    restartServer();
    Caller& again = visitor("phone");
    EXPECT_EQ(ask<GC_ACTIVE_LIST>(again, CG_ACTIVE_PROMOTION{}).boxList[0].state, Claimed);
}

TEST_F(TaskRules, ANewDayBeginsTheDailyTasksAgainAndKeepsTheWeeksPoints) {
    noteDeed(playerOf(caller), Deed::Adventure);
    claim(Adventure);
    // Whatever day it is, goes on to a Monday.
    while (Clock::calendar(Clock::nowSeconds()).weekday != 1) Clock::advance(24 * 3600);
    visitor("phone");
    giveActivity(playerOf(caller), 40);
    Clock::advance(24 * 3600);
    Caller& later = visitor("phone");
    const auto activity = ask<GC_ACTIVE_LIST>(later, CG_ACTIVE_PROMOTION{});
    EXPECT_EQ(std::tuple(activity.dayActive, activity.weekActive), std::tuple(0, 50)) << "with Monday's visit";
    const auto rows = ask<GC_PROMOTION_DETAIL>(later, CG_PROMOTION_DETAIL{TaskLists::Daily}).promotions;
    EXPECT_EQ(std::ranges::find(rows, Adventure, &record::Promotion::id)->state, InProgress);
}

TEST_F(TaskRules, WhatWasLeftUnclaimedComesByMailWithTheNextDay) {
    noteDeed(playerOf(caller), Deed::Adventure);
    noteDeed(playerOf(caller), Deed::Monster, 30);
    noteDeed(playerOf(caller), Deed::Battle);
    EXPECT_EQ(claim(Adventure), "");
    caller.inbox.clear();
    Clock::shiftWall(24 * 3600);
    wait();
    EXPECT_FALSE(caller.heard<GC_NO_READ_MAIL>().empty());
    const record::Mail mail = ask<GC_MAIL_LIST>(caller, CG_MAIL_LIST{}).mailList.back();
    std::map<int, int> gifts;
    for (const record::MailItem& item : mail.items) gifts[item.itemType] = item.count;
    // The gifts for the visit, the monsters and the battle. Together with the adventure's, their points fill the first
    // two boxes.
    EXPECT_EQ(gifts, (std::map<int, int>{{ItemType::GOLD, 60 + 80}, {ItemType::ORE, 50}, {ItemType::EXP, 50 + 20}}));
    EXPECT_EQ(ask<GC_ACTIVE_LIST>(caller, CG_ACTIVE_PROMOTION{}).weekActive, 70);
    EXPECT_EQ(claim(Monsters), "TaskNotDone");
    EXPECT_TRUE(ask<GC_GET_REWARD>(caller, CG_RECEIVE_MAIL_ITEM{mail.id}).success);

    visitor("phone");
    EXPECT_EQ(playerOf(caller).account.mails.back().id, mail.id) << "once";
}

TEST_F(TaskRules, ALevelsRewardWaitsForItsTasksAndForTheLevel) {
    Player& player = playerOf(caller);
    EXPECT_EQ(claim(LevelOne), "TaskNotDone");
    noteDeed(player, Deed::Adventure);
    noteDeed(player, Deed::GunLevel);
    EXPECT_EQ(claim(FirstAdventure), "");
    EXPECT_EQ(claim(LevelOne), "");
    EXPECT_EQ(task(TaskLists::Growth, FirstGunLevel).state, Claimable);

    player.account.friends = {playerOf(visitor("tablet")).id()};
    EXPECT_EQ(task(TaskLists::Growth, FirstFriend).state, Claimable);
    EXPECT_EQ(claim(FirstFriend), "TaskNotDone");

    EXPECT_EQ(task(TaskLists::Growth, LevelTwo).unlock, 0);
    caller.inbox.clear();
    noteDeed(player, Deed::Rival, 30);
    wait();
    const auto risen = only<GC_LEVEL_UP>(caller);
    EXPECT_EQ(std::tuple(risen.from, risen.to), std::tuple(1, 2));
    EXPECT_EQ(task(TaskLists::Growth, LevelTwo).unlock, 1);
}

} // namespace
