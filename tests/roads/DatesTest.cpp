#include "server/rules/Dates.h"

#include <ctime>

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Clock.h"
#include "game/tables/RankDefined.h"
#include "server/rules/Payments.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class DatesTest : public RulesTest {
protected:
    ~DatesTest() override { useZone("UTC0"); }

    static void useZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
};

// Through the days on which the clocks change, hour by hour.
TEST_F(DatesTest, DaysBeginAtMidnightAndAtFiveWhateverTheirLength) {
    for (const char* zone : {"NZST-12NZDT,M9.5.0,M4.1.0/3", "CET-1CEST,M3.5.0,M10.5.0/3", "UTC0"}) {
        useZone(zone);
        for (const int month : {3, 4, 9, 10}) {
            const int64_t start = Clock::toSeconds({.year = 2026, .month = month, .day = 1, .hour = 12});
            Clock::setManual(static_cast<double>(start));
            int day = dayNumber(), fromFive = dateFromFive();
            for (int hour = 1; hour < 31 * 24; ++hour) {
                Clock::advance(3600);
                const Clock::Calendar now = Clock::calendar(Clock::nowSeconds());
                SCOPED_TRACE(Clock::format("%F %T ", Clock::nowSeconds()) + zone);
                ASSERT_EQ(dayNumber() - std::exchange(day, dayNumber()), now.hour == 0 ? 1 : 0);
                ASSERT_EQ(dateFromFive() != std::exchange(fromFive, dateFromFive()), now.hour == 5);
                ASSERT_EQ(Clock::calendar(Clock::nowSeconds() + secondsToMidnight()).hour, 0);
            }
        }
    }
}

TEST_F(DatesTest, TheDayOfTheRankingsEndsAtMidnight) {
    for (const char* zone : {"EST5", "NZST-12"}) {
        useZone(zone);
        const auto board = ask<GC_RANK_LIST>(visitor("ann"), CG_RANK_LIST{1, RankTypes::DailyBattleVictory, 0, 0, 11});
        EXPECT_NEAR(board.resetTime, secondsToMidnight(), 2) << zone;
    }
}

TEST_F(DatesTest, ACardPaysOnAllItsDaysAlsoWhenSummerTimeEnds) {
    constexpr int MonthlyCard = 101;
    useZone("CET-1CEST,M3.5.0,M10.5.0/3");
    Clock::setManual(static_cast<double>(Clock::toSeconds({.year = 2026, .month = 10, .day = 10, .minute = 30})));
    Player* player = &playerOf(visitor("ann"));
    ASSERT_TRUE(finishPayment(*player, MonthlyCard));
    for (int day = 0; day < 40; ++day) {
        Clock::advance(24 * 3600);
        player = &playerOf(visitor("ann"));
    }
    EXPECT_EQ(std::ranges::count(player->account.mails, "MonthlyCard", &record::Mail::title), 30);
}

} // namespace
