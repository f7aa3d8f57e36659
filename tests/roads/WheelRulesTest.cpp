#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/tables/LuckDrawTables.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class WheelRules : public RulesTest {
protected:
    Account& account() { return playerOf(ann).account; }
    GC_GET_TURNTABLE_INFO wheel() { return ask<GC_GET_TURNTABLE_INFO>(ann, CG_GET_TURNTABLE_INFO{}); }
    GC_TURNING_TABLE draw() { return ask<GC_TURNING_TABLE>(ann, CG_TURNING_TABLE{}); }
    GC_TURNING_TABLE drawAgain() {
        Clock::advance(600);
        return draw();
    }
    int64_t balance(int itemType, int id) {
        if (itemType == ItemType::GOLD) return account().info.gold;
        if (itemType == ItemType::ORE) return account().ore;
        if (itemType == ItemType::EQUIP)
            return std::ranges::count(account().equips, id, &record::UserOwnEquip::equipId);
        return std::ranges::find(account().info.ownedWeapons, id, &record::UserOwnWeapon::weaponId)->pieceNum;
    }

    Caller& ann = visitor("ann");
    const LuckDrawTables tables = LuckDrawTables::Read();
};

TEST_F(WheelRules, EachDrawPaysOneOfTheShownPrizesAndCanBeTripledOnce) {
    const int potions = account().info.relivePot;
    EXPECT_EQ(ask<GC_TABLE_REWARD_BY_ADV>(ann, CG_TABLE_REWARD_BY_ADV{}).errMsg, "NothingToTriple");
    for (int turn = 1; turn <= 12; ++turn) {
        SCOPED_TRACE(turn);
        const auto board = wheel().rewardIds;
        ASSERT_EQ(board.size(), 10u);
        const auto before = [&] {
            std::map<int, int64_t> balances;
            for (const auto& prize : board) {
                const LuckDrawEntry& row = tables.award.at(prize.packageId);
                balances[row.id] = balance(row.type, row.rewardId);
            }
            return balances;
        }();
        const GC_TURNING_TABLE reply = drawAgain();
        ASSERT_EQ(reply.errMsg, "");
        ASSERT_TRUE(before.contains(reply.awardId));
        const LuckDrawEntry& won = tables.award.at(reply.awardId);
        EXPECT_EQ(balance(won.type, won.rewardId), before.at(won.id) + won.count);
        for (const char* answer : {"first", "again"}) {
            EXPECT_EQ(ask<GC_TABLE_REWARD_BY_ADV>(ann, CG_TABLE_REWARD_BY_ADV{}).getRewards[0].count,
                      won.type == ItemType::EQUIP ? 2 : 3 * won.count)
                << answer;
        }
        EXPECT_EQ(balance(won.type, won.rewardId), before.at(won.id) + 3 * won.count);
        EXPECT_TRUE(turn != 11 || won.rare == 4) << "full luck";
    }
    EXPECT_EQ(account().info.relivePot, potions + 12);
    EXPECT_EQ(drawAgain().errMsg, "NoSpinsLeft");
}

TEST_F(WheelRules, ADrawWaitsForTheCooldownAlsoOverARestartAndTheDayEndsAtFive) {
    EXPECT_EQ(draw().errMsg, "");
    EXPECT_EQ(draw().errMsg, "WheelFrozen");
    const auto luck = wheel().luckValue;
    restartServer();
    Caller& again = visitor("ann");
    EXPECT_EQ(ask<GC_TURNING_TABLE>(again, CG_TURNING_TABLE{}).errMsg, "WheelFrozen");
    Clock::advance(600);
    EXPECT_EQ(ask<GC_TURNING_TABLE>(again, CG_TURNING_TABLE{}).turnToday, 2);
    Clock::advance(24 * 3600);
    const auto tomorrow = ask<GC_GET_TURNTABLE_INFO>(again, CG_GET_TURNTABLE_INFO{});
    EXPECT_EQ(tomorrow.turnToday, 0);
    EXPECT_EQ(tomorrow.luckValue, luck + 10);
}

TEST_F(WheelRules, WhatADayLeavesAtTheWheelCanStillBeHad) {
    for (int i = 0; i < 6; ++i) drawAgain();
    EXPECT_EQ(ask<GC_GET_TABLE_BOX_REWARD>(ann, CG_GET_TABLE_BOX_REWARD{0}).errMsg, "");
    const LuckDrawEntry left = tables.gift.at(account().wheels.boxes[1].boxId);
    Clock::advance(24 * 3600);
    EXPECT_EQ(ask<GC_TABLE_REWARD_BY_ADV>(ann, CG_TABLE_REWARD_BY_ADV{}).errMsg, "") << "the prize is still shown";
    const auto isTheWheels = [](const record::Mail& mail) { return mail.title == "WheelMailTitle"; };
    ASSERT_EQ(std::ranges::count_if(account().mails, isTheWheels), 1);
    const auto& gifts = std::ranges::find_if(account().mails, isTheWheels)->items;
    ASSERT_EQ(gifts.size(), 1u);
    EXPECT_EQ(gifts[0].id, left.rewardId);
    EXPECT_EQ(gifts[0].count, left.count);
    EXPECT_EQ(wheel().boxReceive[1].received, 0);
}

TEST_F(WheelRules, TheWaitCanBeSkippedThreeTimesADay) {
    const auto thaw = [&] { return ask<GC_RESET_TURN_TABLE_CD>(ann, CG_RESET_TURN_TABLE_CD{}); };
    draw();
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(thaw().isFreeTurn, 1);
        EXPECT_EQ(thaw().isFreeTurn, 1) << "there is nothing to skip";
        EXPECT_EQ(draw().errMsg, "");
    }
    EXPECT_EQ(thaw().turnCdTime, 600);
    EXPECT_EQ(draw().errMsg, "WheelFrozen");
}

TEST_F(WheelRules, NewPrizesAreAllOthersFiveTimesADay) {
    const auto idsOf = [](const std::vector<record::TurnTableReward>& board) {
        std::set<int> ids;
        for (const record::TurnTableReward& prize : board) ids.insert(prize.packageId);
        return ids;
    };
    std::set<int> board = idsOf(wheel().rewardIds);
    for (int exchange = 1; exchange <= 6; ++exchange) {
        SCOPED_TRACE(exchange);
        const std::set<int> former =
            std::exchange(board, idsOf(ask<GC_REFRESH_TABLE>(ann, CG_REFRESH_TABLE{}).rewardIds));
        std::vector<int> kept;
        std::ranges::set_intersection(former, board, std::back_inserter(kept));
        EXPECT_EQ(kept.size(), exchange <= 5 ? 0u : former.size());
    }
}

TEST_F(WheelRules, ABoxIsRefusedBeforeItsMarkAndAfterItsClaim) {
    const auto claim = [&](int index) {
        return ask<GC_GET_TABLE_BOX_REWARD>(ann, CG_GET_TABLE_BOX_REWARD{index}).errMsg;
    };
    for (int i = 0; i < 3; ++i) drawAgain();
    EXPECT_EQ(claim(1), "BoxClosed");
    EXPECT_EQ(claim(0), "");
    EXPECT_EQ(claim(0), "InvalidRequest");
    EXPECT_EQ(claim(3), "InvalidRequest");
    EXPECT_EQ(claim(-1), "InvalidRequest");
    EXPECT_EQ(wheel().boxReceive[0].received, 1);
}

TEST_F(WheelRules, TheGiftBoxesHoldNoShardsThatAreOfNoUse) {
    const auto holdShards = [&](const std::vector<record::TurnTableBox>& boxes) {
        return std::ranges::any_of(boxes, [&](const record::TurnTableBox& box) {
            return tables.gift.at(box.boxId).type == ItemType::WEAPONS_PIECE;
        });
    };
    wheel();
    account().wheels.boxes = {{101}, {203}, {302}};
    EXPECT_TRUE(holdShards(wheel().boxReceive));
    for (record::UserOwnWeapon& gun : account().info.ownedWeapons) {
        gun.isOwn = 1;
        gun.pieceNum = 100'000;
    }
    EXPECT_FALSE(holdShards(wheel().boxReceive)) << "today's boxes";
    for (int day = 0; day < 10; ++day) {
        Clock::advance(24 * 3600);
        EXPECT_FALSE(holdShards(draw().boxReceive));
    }
}

TEST_F(WheelRules, OnlyWonFragmentsAreExchangedAndEachTimeForOthers) {
    const int gun = 10021;
    EXPECT_EQ(ask<GC_EXCHANGE_WEAPON_PIECE>(ann, CG_EXCHANGE_WEAPON_PIECE{gun, 25}).pieceNum, 0);
    // The one prize of the board.
    wheel();
    const auto prize = std::ranges::find_if(tables.award, [&](const auto& row) {
        return row.second.type == ItemType::WEAPONS_PIECE && row.second.rewardId == gun;
    });
    account().wheels.board = {{prize->first, 1}};
    draw();
    const int count = prize->second.count;
    std::set<int> seen{gun};
    int held = gun;
    for (size_t others = account().info.ownedWeapons.size() - 1; others > 0; --others) {
        const auto reply = ask<GC_EXCHANGE_WEAPON_PIECE>(ann, CG_EXCHANGE_WEAPON_PIECE{held, count});
        EXPECT_EQ(reply.pieceNum, count);
        EXPECT_TRUE(seen.insert(reply.exchangeId).second);
        EXPECT_EQ(balance(ItemType::WEAPONS_PIECE, held), 0);
        held = reply.exchangeId;
        EXPECT_EQ(balance(ItemType::WEAPONS_PIECE, held), count);
    }
    EXPECT_EQ(ask<GC_EXCHANGE_WEAPON_PIECE>(ann, CG_EXCHANGE_WEAPON_PIECE{held, count}).pieceNum, 0);
}

TEST_F(WheelRules, TheSportsWheelCountsItsSpinsAndPaysGemsForAHeroOwned) {
    const auto spin = [&] { return ask<GC_ROTARYING_TABLE>(ann, CG_ROTARYING_TABLE{}); };
    const auto hero =
        std::ranges::find_if(tables.battleTurnable, [](const auto& row) { return row.second.type == ItemType::HERO; });
    EXPECT_EQ(ask<GC_GET_ROTARYTABLE_INFO>(ann, CG_GET_ROTARYTABLE_INFO{}).rewardIds.size(), 10u);
    account().wheels.sportsBoard = {{hero->first, 1}};
    const int64_t gems = account().info.gems;
    EXPECT_EQ(spin().backgems, 0);
    const int paid = spin().backgems;
    EXPECT_GT(paid, 0);
    EXPECT_EQ(account().info.gems, gems + paid);
    spin();
    EXPECT_EQ(spin().errMsg, "NoSpinsLeft");
    for (int i = 0; i < 3; ++i) EXPECT_EQ(ask<GC_RESET_ROTARY_TABLE_CD>(ann, CG_RESET_ROTARY_TABLE_CD{}).errMsg, "");
    EXPECT_NE(ask<GC_RESET_ROTARY_TABLE_CD>(ann, CG_RESET_ROTARY_TABLE_CD{}).errMsg, "");
    EXPECT_EQ(ask<GC_GET_ROTARYTABLE_INFO>(ann, CG_GET_ROTARYTABLE_INFO{}).turnLimit, 9);
}

} // namespace
