// Offers and rewards must be of use to the player, even to one who has everything at the top, and in either lobby.
#include <numeric>

#include "app/layer/task/TaskLists.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "engine/Clock.h"
#include "engine/Json.h"
#include "game/Enums.h"
#include "game/tables/LuckDrawTables.h"
#include "server/rules/Camp.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class Veteran : public RulesTest {
protected:
    enum DailyTask { Enhance = 8, GunLevel = 22, ManyMonsters, ManyRivals };

    Account& account() { return playerOf(ann).account; }
    void raiseGuns() {
        for (record::UserOwnWeapon& gun : account().info.ownedWeapons) {
            gun.isOwn = 1;
            gun.level = static_cast<int>(tables().heroes.at(gun.weaponId).size());
        }
    }
    std::map<int, record::Promotion> tasks() {
        std::map<int, record::Promotion> rows;
        for (const auto& row : ask<GC_PROMOTION_DETAIL>(ann, CG_PROMOTION_DETAIL{TaskLists::Daily}).promotions)
            rows[row.id] = row;
        return rows;
    }
    // The points for each of the day's tasks.
    static std::vector<int> pointsFor(const Player& player) {
        std::vector<int> points;
        for (const record::Promotion& row : dailyTasks(player)) {
            const Json prizes = Json::parse(row.rewardInfo).value();
            for (const Json& prize : prizes.items())
                if (prize["itemType"].asInt() == ItemType::ACTIVITY && prize["itemId"].asInt() == ItemType::ACTIVITY)
                    points.push_back(prize["count"].asInt());
        }
        return points;
    }
    static int pointsOfTheDay(const Player& player) {
        const std::vector<int> points = pointsFor(player);
        return std::accumulate(points.begin(), points.end(), 0);
    }
    void enterOlderLobby() {
        ann.send(CG_GET_USER_ADDITION{});
        wait();
    }

    Caller& ann = visitor("ann");
};

TEST_F(Veteran, AnotherTaskTakesThePlaceOfOneThatCantBeDone) {
    account().equips = {{.id = "1", .equipId = 10011001, .level = 1}};
    EXPECT_TRUE(tasks().contains(GunLevel) && tasks().contains(Enhance));
    EXPECT_EQ(pointsOfTheDay(playerOf(ann)), 180);
    raiseGuns();
    account().equips.front().level = 99;
    EXPECT_FALSE(tasks().contains(GunLevel) || tasks().contains(Enhance));
    EXPECT_EQ(pointsOfTheDay(playerOf(ann)), 180);
    noteDeed(playerOf(ann), Deed::Monster, 100);
    EXPECT_EQ(ask<GC_GET_REWARD>(ann, CG_GET_PROMOTION_REWARD{ManyMonsters}).msg, "");
    // The list stays the same even when a gun can be upgraded again.
    --account().info.ownedWeapons.front().level;
    EXPECT_TRUE(tasks().contains(ManyMonsters) && !tasks().contains(GunLevel));
    EXPECT_EQ(ask<GC_GET_REWARD>(ann, CG_GET_PROMOTION_REWARD{GunLevel}).msg, "InvalidRequest");
}

TEST_F(Veteran, TheWeeksLastBoxOpensForWhoMissesADayOrLeavesOutATaskEachDay) {
    const int needed = ask<GC_ACTIVE_LIST>(ann, CG_ACTIVE_PROMOTION{}).boxList.back().active;
    for (const bool isOlder : {false, true}) {
        if (isOlder) enterOlderLobby();
        const int all = pointsOfTheDay(playerOf(ann));
        EXPECT_GE(6 * all, needed);
        EXPECT_GE(7 * (all - std::ranges::max(pointsFor(playerOf(ann)))), needed);
    }
}

// At the login nobody knows yet which lobby the player will enter.
TEST_F(Veteran, WhatWasFinishedInEitherLobbyComesByMailAfterARestart) {
    constexpr int DustOfTheDaysLastBox = 30;
    for (const char* lobby : {"village", "older"}) {
        SCOPED_TRACE(lobby);
        Caller& caller = visitor(lobby);
        if (lobby == std::string("older")) caller.send(CG_GET_USER_ADDITION{});
        wait();
        for (int deed = 0; deed < static_cast<int>(Deed::End); ++deed)
            noteDeed(playerOf(caller), static_cast<Deed>(deed), 100);
        const int points = pointsOfTheDay(playerOf(caller));
        restartServer();
        Clock::shiftWall(24 * 3600);
        const record::Mail mail = playerOf(visitor(lobby)).account.mails.back();
        const auto dust = std::ranges::find(mail.items, ItemType::ORE, &record::MailItem::itemType);
        ASSERT_NE(dust, mail.items.end());
        EXPECT_EQ(dust->count, points + DustOfTheDaysLastBox);
    }
}

TEST_F(Veteran, NoPrizeIsShardsThatNobodyNeeds) {
    raiseGuns();
    const LuckDrawTables prizes = LuckDrawTables::Read();
    for (const auto& prize : ask<GC_GET_TURNTABLE_INFO>(ann, CG_GET_TURNTABLE_INFO{}).rewardIds)
        EXPECT_NE(prizes.award.at(prize.packageId).type, ItemType::WEAPONS_PIECE);
    const int64_t gold = account().info.gold;
    const auto given = payReward(playerOf(ann), {{10022, ItemType::WEAPONS_PIECE, 5}}).rewards;
    EXPECT_EQ(given.at(0).itemType, ItemType::GOLD);
    EXPECT_EQ(account().info.gold, gold + given.at(0).count);
    --account().info.ownedWeapons.back().level;
    EXPECT_EQ(payReward(playerOf(ann), {{account().info.ownedWeapons.front().weaponId, ItemType::WEAPONS_PIECE, 5}})
                  .rewards.at(0)
                  .id,
              account().info.ownedWeapons.back().weaponId);
}

TEST_F(Veteran, ABoxPromisesAGunAsLongAsThereIsOne) {
    EXPECT_GT(ask<GC_GET_BOX_INFO_MESSAGE>(ann, CG_GET_BOX_INFO_MESSAGE{}).patchLeftTimes, 0);
    for (const int gun : Guns::missing(account())) Guns::give(account(), gun);
    EXPECT_EQ(ask<GC_GET_BOX_INFO_MESSAGE>(ann, CG_GET_BOX_INFO_MESSAGE{}).patchLeftTimes, 0);
}

TEST_F(Veteran, TheOlderLobbyPaysWhatServesThere) {
    enterOlderLobby();
    const auto serves = [](int itemType) {
        using namespace ItemType;
        return itemType != ORE && itemType != WEAPONS_PIECE && itemType != BOX && itemType != EXP_CARD &&
               itemType != EQUIP;
    };
    for (const auto& day : ask<GC_ROOKIE_EVENT>(ann, CG_ASK_ROOKIE_EVENT{.force = 1}).rewards)
        EXPECT_TRUE(serves(day.items.at(0).itemType));
    const int ore = account().ore;
    const auto given = ask<GC_GET_REWARD>(ann, CG_GET_ONE_ROOKIE_REWARD{1}).rewards;
    ASSERT_EQ(given.size(), 1u);
    EXPECT_EQ(given[0].itemType, Guns::Energy);
    EXPECT_EQ(account().ore, ore);
    EXPECT_FALSE(tasks().contains(Enhance)) << "there is no forge";
    EXPECT_TRUE(tasks().contains(ManyRivals));
    for (const int type : {ItemType::BOX, ItemType::EXP_CARD, ItemType::EQUIP, ItemType::WEAPONS_PIECE}) {
        const auto paid = payReward(playerOf(ann), {{10022, type, 1}}).rewards;
        EXPECT_TRUE(paid.size() == 1 && serves(paid[0].itemType)) << type;
    }
    const int shards = payReward(playerOf(ann), {{10022, ItemType::WEAPONS_PIECE, 15}}).rewards.at(0).count;
    const int dust = payReward(playerOf(ann), {{ItemType::ORE, ItemType::ORE, 15}}).rewards.at(0).count;
    EXPECT_EQ(shards, 10 * dust) << "as in the village's shop";
}

TEST_F(Veteran, EachPlantedFlagIsOneLess) {
    account().camp.flags = {{8001, ItemType::FLAG, 2}, {8008, ItemType::FLAG, 5}};
    account().camp.usingFlag = 8001;
    for (const int flag : {8001, 8001, 0, 0}) EXPECT_EQ(Camp::plantFlag(account()), flag);
    EXPECT_EQ(account().camp.flags.size(), 1u) << "nobody loses others than those in use";
}

} // namespace
