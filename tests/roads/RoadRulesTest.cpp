#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Boxes.h"
#include "server/rules/Camp.h"
#include "server/rules/Guns.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class RoadRules : public RulesTest {
protected:
    Account& account() { return playerOf(ann).account; }
    GC_RECEIVE_CUPS_REWARD claim(int cups) { return ask<GC_RECEIVE_CUPS_REWARD>(ann, CG_RECEIVE_CUPS_REWARD{cups}); }
    GC_GET_REWARD open(int boxType) { return ask<GC_GET_REWARD>(ann, CG_OPEN_BOX_MESSAGE{boxType}); }

    Caller& ann = visitor("ann");
};

TEST_F(RoadRules, ReachedRewardsArePaidOnceAlsoAfterCupsAreLost) {
    account().info.cups = 40;
    const auto road = ask<GC_CUPS_INFO>(ann, CG_CUPS_INFO{});
    ASSERT_GT(road.tasks.size(), 4u);
    EXPECT_EQ(road.tasks[2].state, 3);
    EXPECT_EQ(road.tasks[3].state, 1);

    account().info.cups = 10;
    const int64_t gold = account().info.gold;
    EXPECT_EQ(claim(20).currentGold, gold + 200);
    EXPECT_EQ(claim(20).msg, "AlreadyClaimed");
    EXPECT_EQ(claim(60).msg, "NotYet");
    EXPECT_EQ(claim(21).success, 0) << "no such threshold";
    EXPECT_EQ(account().info.gold, gold + 200);
    const auto box = claim(35);
    EXPECT_TRUE(box.success && box.rewards.empty());
    EXPECT_EQ(only<GC_GET_BOX_REWARD>(ann).boxType, 5);
    EXPECT_EQ(ask<GC_CUPS_INFO>(ann, CG_CUPS_INFO{}).tasks[2].state, 2);
}

TEST_F(RoadRules, WhatIsOwnedAlreadyIsPaidInGems) {
    account().info.cups = 60;
    EXPECT_TRUE(Camp::give(account(), ItemType::HERO, 2, 1));
    const int64_t gems = account().info.gems;
    const auto hero = claim(60);
    ASSERT_EQ(hero.rewards.size(), 1u);
    EXPECT_GT(hero.rewards[0].changeGems, 0);
    EXPECT_EQ(hero.currentGems, gems + hero.rewards[0].changeGems);
}

TEST_F(RoadRules, BoxesFillInMatchesAndCostGemsAfterThreeADay) {
    EXPECT_EQ(open(2).msg, "BoxNotFull");
    LobbyBoxes::noteBattle(playerOf(ann), 3, 200);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(open(2).boxId, LobbyBoxes::Gold);
    account().info.gems = 34;
    const auto refused = open(2);
    EXPECT_EQ(std::tuple(refused.success, refused.msg, refused.currentGems), std::tuple(0, "NotEnoughGems", 34));
    account().info.gems = 35;
    const auto opened = open(2);
    EXPECT_EQ(opened.success, 1);
    EXPECT_FALSE(opened.rewards.empty());
    EXPECT_EQ(ask<GC_GET_BOX_INFO_MESSAGE>(ann, CG_GET_BOX_INFO_MESSAGE{}).cupboxFragmentNum, 0);
}

TEST_F(RoadRules, BattlesDrainThePoolOfFragmentsWhichFillsAgain) {
    const auto fragments = [this] { return account().boxes.silver.fragments; };
    for (int i = 0; i < 30; ++i) LobbyBoxes::noteBattle(playerOf(ann), 5, 0);
    EXPECT_EQ(fragments(), 200);
    LobbyBoxes::noteRun(playerOf(ann), 4);
    EXPECT_EQ(fragments(), 220) << "dungeons give without a limit";
    Clock::advance(2 * 7200);
    account().boxes.doubles = 10;
    for (int i = 0; i < 3; ++i) LobbyBoxes::noteBattle(playerOf(ann), 5, 0);
    EXPECT_EQ(fragments(), 220 + 40 + 10);
}

TEST_F(RoadRules, GunsAndTheirEnergyAreThereAtTheNextLogin) {
    const int gun = Guns::missing(account()).front();
    EXPECT_TRUE(Guns::give(account(), gun));
    EXPECT_FALSE(Guns::give(account(), gun));
    EXPECT_TRUE(Guns::addEnergy(account(), gun, 12));
    restartServer();
    Caller& again = stranger();
    again.logIn("ann");
    wait();
    auto told = again.heard<GC_WEAPON_LEVEL_UP>();
    std::erase_if(told, [gun](const GC_WEAPON_LEVEL_UP& other) { return other.weaponId != gun; });
    ASSERT_FALSE(told.empty());
    EXPECT_EQ(std::tuple(told.back().level, told.back().energy), std::tuple(1, 12));
}

TEST_F(RoadRules, TheFirstShareOfADayIsPaidAndEachBattleOnce) {
    const int64_t gold = account().info.gold;
    const int paid = ask<GC_DAILY_SHARE>(ann, CG_DAILY_SHARE{}).gold;
    EXPECT_GT(paid, 0);
    EXPECT_EQ(ask<GC_DAILY_SHARE>(ann, CG_DAILY_SHARE{}).curGold, gold + paid);
    EXPECT_EQ(ask<GC_GET_SHARE_INFO>(ann, CG_GET_SHARE_INFO{}).shareCount, 2);
    EXPECT_EQ(ask<GC_FIGHT_SHARE>(ann, CG_FIGHT_SHARE{}).gold, 0) << "there was no battle";
    account().battleLogs.push_back({.id = 1});
    EXPECT_GT(ask<GC_FIGHT_SHARE>(ann, CG_FIGHT_SHARE{}).gold, 0);
    EXPECT_EQ(ask<GC_FIGHT_SHARE>(ann, CG_FIGHT_SHARE{}).gold, 0);
}

} // namespace
