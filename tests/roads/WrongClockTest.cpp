// If the computer's clock is or was wrong, nothing is lost, nothing waits for the wrong date, nothing is paid twice.
#include "app/layer/promotion/SignDayState.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/season/SeasonMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/tables/RankDefined.h"
#include "server/rules/Backpack.h"
#include "server/rules/Boards.h"
#include "server/rules/Boxes.h"
#include "server/rules/Dates.h"
#include "server/rules/Payments.h"
#include "server/rules/Season.h"
#include "server/rules/Tasks.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

constexpr int Hour = 3600;
constexpr int Day = 24 * Hour;
constexpr int Year = 365 * Day;
constexpr int MonthlyCard = 101;

// Each is a clock that is wrong for a while, under a running server or between two starts.
struct Jump {
    int seconds;
    bool restarts = false;
};

class WrongClock : public RulesTest, public testing::WithParamInterface<Jump> {
protected:
    void jump(int seconds) {
        if (GetParam().restarts) {
            ann = nullptr;
            restartServer();
            Clock::shiftWall(seconds);
        } else {
            Clock::shiftWall(seconds);
            wait(1);
        }
        ann = &visitor("ann");
    }
    void beWrong() { jump(GetParam().seconds); }
    void beRight() { jump(-GetParam().seconds); }
    void spendDays(int days) {
        for (int day = 0; day < days; ++day) {
            Clock::advance(Day);
            ann = &visitor("ann");
        }
    }
    Account& account() { return playerOf(*ann).account; }
    // By how many seconds a card that is bought around the jump may be off: the server doesn't notice a clock that is
    // put forward by less than a day.
    static double tolerance() { return GetParam().seconds == -2 * Hour ? 2 * Hour + 60 : 60; }
    std::string claimToday() { return ask<GC_GET_REWARD>(*ann, CG_GET_PERDAY_REWARD{0}).msg; }
    int64_t cardMails() { return std::ranges::count(account().mails, "MonthlyCard", &record::Mail::title); }
    void win(int battles) {
        const GC_PVP_GAME_OVER won{.rank = 1, .players = {{.userId = ann->userId()}, {.userId = -1}}};
        for (int i = 0; i < battles; ++i) scoreBattle(playerOf(*ann), won);
    }
    int64_t rankMails() {
        return std::ranges::count_if(account().mails,
                                     [](const auto& mail) { return mail.content.starts_with("RankMail|brWins"); });
    }
    GC_SHOW_SEASON_REWARD season() { return ask<GC_SHOW_SEASON_REWARD>(*ann, CG_SHOW_SEASON_REWARD{}); }
    bool sellsGift() {
        const auto list = ask<GC_SHOPPING_ITEMS>(*ann, CG_GET_SHOPPING_ITEMS{});
        for (const record::UserShop& page : list.sales) {
            for (const record::ShopItemMsg& item : page.subpages[0].shopItems) {
                if (item.costPrice == 0)
                    return ask<GC_BUY_ITEM>(*ann, CG_BUY_ITEM{.id = item.id, .number = 1}).errCode == 0;
            }
        }
        return false;
    }

    Caller* ann = &visitor("ann");
};

TEST_P(WrongClock, WhatIsFreeOnceADayIsGivenOnceThatDayAndAgainOnTheNext) {
    EXPECT_EQ(claimToday(), "");
    EXPECT_TRUE(sellsGift());
    beWrong();
    claimToday();
    sellsGift();
    beRight();
    EXPECT_EQ(claimToday(), "AlreadyClaimed");
    EXPECT_FALSE(sellsGift());
    for (int day = 0; day < 3; ++day) {
        spendDays(1);
        EXPECT_EQ(claimToday(), "");
        EXPECT_TRUE(sellsGift());
    }
}

TEST_P(WrongClock, ASeasonGoesOnWithItsTicketAndIsSettledOnce) {
    account().info.gems = 60;
    ask<GC_BUY_SEASON_TICKET>(*ann, CG_BUY_SEASON_TICKET{});
    gainSeasonExperience(playerOf(*ann), 350);
    season();
    beWrong();
    gainSeasonExperience(playerOf(*ann), 20);
    season();
    beRight();
    EXPECT_TRUE(season().hasTicket);
    EXPECT_EQ(account().season.level, 4);
    EXPECT_TRUE(ann->heard<GC_SEASON_LEVEL_REWARD>().empty()) << "each level pays once";
    spendDays(28);
    int64_t gold = 0;
    for (const record::Mail& mail : account().mails) {
        for (const record::MailItem& item : mail.items)
            if (mail.title == "SeasonMailTitle" && item.itemType == ItemType::GOLD) gold += item.count;
    }
    EXPECT_GE(gold, 4 * 150);
    EXPECT_LE(gold, 5 * 150) << "and the level that was reached meanwhile";
}

TEST_P(WrongClock, ACardBoughtBeforeLastsItsDays) {
    ASSERT_TRUE(finishPayment(playerOf(*ann), MonthlyCard));
    beWrong();
    beRight();
    EXPECT_NEAR(static_cast<double>(account().info.monthLimit), 30 * Day, tolerance());
    const int64_t before = cardMails();
    spendDays(70);
    EXPECT_EQ(cardMails() - before, 29);
}

TEST_P(WrongClock, ACardBoughtMeanwhileLastsItsDays) {
    beWrong();
    ASSERT_TRUE(finishPayment(playerOf(*ann), MonthlyCard));
    beRight();
    EXPECT_NEAR(static_cast<double>(account().info.monthLimit), 30 * Day, tolerance());
    const int64_t before = cardMails();
    spendDays(70);
    EXPECT_EQ(cardMails() - before, 29);
}

// By the wrong clock, the first card may have expired.
TEST_P(WrongClock, ASecondCardLengthensTheFirst) {
    const auto daysLeft = [this] {
        ask<GC_ACTIVE_LIST>(*ann, CG_ACTIVE_PROMOTION{});
        updateCards(account());
        return static_cast<double>(account().info.monthLimit) / Day;
    };
    ASSERT_TRUE(finishPayment(playerOf(*ann), MonthlyCard));
    spendDays(5);
    beWrong();
    ASSERT_TRUE(finishPayment(playerOf(*ann), MonthlyCard));
    beRight();
    EXPECT_NEAR(daysLeft(), 55, 0.01);
    spendDays(2);
    beWrong();
    beRight();
    EXPECT_NEAR(daysLeft(), 53, 0.01);
}

TEST_P(WrongClock, TheWeekGoesOnWithItsActivity) {
    const auto week = [this] { return ask<GC_ACTIVE_LIST>(*ann, CG_ACTIVE_PROMOTION{}); };
    constexpr int WeeklyBox = 706;
    const auto claim = [this] { return ask<GC_GET_REWARD>(*ann, CG_GET_ACTIVE_BOX{WeeklyBox}).msg; };
    const int before = week().weekActive;
    giveActivity(playerOf(*ann), 620);
    EXPECT_EQ(claim(), "");
    beWrong();
    week();
    beRight();
    EXPECT_GE(week().weekActive, before + 620) << "and what the end of a day has counted";
    EXPECT_EQ(claim(), "AlreadyClaimed");
    spendDays(7);
    EXPECT_LT(week().weekActive, 620);
}

TEST_P(WrongClock, TheWeeksGiftsStayReceived) {
    while (weekdayNow() != 1) spendDays(1);
    EXPECT_EQ(claimToday(), "");
    spendDays(1);
    beWrong();
    claimToday();
    beRight();
    EXPECT_EQ(ask<GC_PERDAY_EVENT>(*ann, CG_ASK_PERDAY_EVENT{}).rewards.front().state, SignDayState::Received);
}

TEST_P(WrongClock, TheWheelAndTheSilverBoxDontWait) {
    EXPECT_EQ(ask<GC_TURNING_TABLE>(*ann, CG_TURNING_TABLE{}).errMsg, "");
    beWrong();
    LobbyBoxes::noteBattle(playerOf(*ann), 60, 0);
    ask<GC_TURNING_TABLE>(*ann, CG_TURNING_TABLE{});
    beRight();
    const int fragments = account().boxes.silver.fragments;
    LobbyBoxes::noteBattle(playerOf(*ann), 1, 0);
    EXPECT_GE(account().boxes.silver.fragments, fragments);
    Clock::advance(3 * 3600);
    ann = &visitor("ann");
    LobbyBoxes::noteBattle(playerOf(*ann), 1, 0);
    EXPECT_GT(account().boxes.silver.fragments, fragments);
    EXPECT_EQ(ask<GC_TURNING_TABLE>(*ann, CG_TURNING_TABLE{}).errMsg, "");
}

TEST_P(WrongClock, RankingsRewardTheDay) {
    beWrong();
    beRight();
    win(30);
    spendDays(1);
    EXPECT_EQ(rankMails(), 1);
}

TEST_P(WrongClock, RankingsRewardTheDayOnce) {
    win(30);
    beWrong();
    beRight();
    win(1);
    spendDays(1);
    EXPECT_EQ(rankMails(), 1);
    win(30);
    spendDays(1);
    EXPECT_EQ(rankMails(), 2);
}

TEST_P(WrongClock, RankingsGoOnRewardingEachDay) {
    const auto winADay = [this] {
        win(30);
        spendDays(1);
    };
    beWrong();
    for (int day = 0; day < 3; ++day) winADay();
    const auto paid = rankMails();
    EXPECT_EQ(paid, 3);
    beRight();
    winADay();
    winADay();
    EXPECT_EQ(rankMails(), paid + 2);
}

TEST_P(WrongClock, TheDaysScoresGoOn) {
    win(30);
    beWrong();
    win(1);
    beRight();
    win(1);
    const CG_RANK_LIST board{.rankModel = 1, .rankType = RankTypes::DailyBattleVictory, .endRow = 99};
    EXPECT_GE(ask<GC_RANK_LIST>(*ann, board).playerRank.count, 31);
    spendDays(1);
    win(2);
    EXPECT_EQ(ask<GC_RANK_LIST>(*ann, board).playerRank.count, 2);
}

std::string nameOfJump(const testing::TestParamInfo<Jump>& info) {
    const auto [seconds, restarts] = info.param;
    return fmt::format("{}{}Hours{}", seconds < 0 ? "Behind" : "Ahead", std::abs(seconds / Hour),
                       restarts ? "BetweenStarts" : "");
}

INSTANTIATE_TEST_SUITE_P(Clocks, WrongClock,
                         testing::Values(Jump{2 * Hour}, Jump{2 * Hour, true}, Jump{-2 * Hour}, Jump{2 * Day},
                                         Jump{40 * Day, true}, Jump{24 * Year}, Jump{-2 * Day}, Jump{-26 * Year},
                                         Jump{-26 * Year, true}),
                         nameOfJump);

} // namespace
