#include "app/layer/promotion/SignDayState.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/mission/MissionMessages.h"
#include "app/messages_cn/newSign/NewSignMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Backpack.h"
#include "server/rules/Payments.h"
#include "server/rules/Promotions.h"
#include "server/rules/Vip.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class PromotionRules : public RulesTest {
protected:
    enum State { Runs, Claimable, Received, Owned };
    static constexpr int NewcomersGifts = 1, TopUp = 2, DailyGifts = 4, Carnival = 200, GoldForCandy = 2009;
    static constexpr int Candy = 70002;

    int stateOf(Caller& who, int id, int eventId = 0) {
        const auto rows = eventId ? ask<GC_PROMOTION_DETAIL>(who, CG_PROMOTION_DETAIL{eventId}).promotions
                                  : ask<GC_PROMOTION_LIST>(who, CG_PROMOTION_LIST{}).promotions;
        const auto row = std::ranges::find(rows, id, &record::Promotion::id);
        return row == rows.end() ? -1 : row->state;
    }
    std::string claim(int id) { return ask<GC_GET_REWARD>(caller, CG_GET_PROMOTION_REWARD{id}).msg; }

    Caller& caller = visitor("phone");
};

TEST_F(PromotionRules, MatchesDropTheCandyThatIsTradedOnce) {
    Player& player = playerOf(caller);
    EXPECT_EQ(claim(GoldForCandy), "NotEnoughCandy");
    noteDeed(player, Deed::Monster, 120);
    EXPECT_EQ(stateOf(caller, Carnival), Claimable);
    const int candy = itemCount(player.account, Candy);
    const int64_t gold = player.account.info.gold;
    EXPECT_EQ(claim(GoldForCandy), "");
    EXPECT_EQ(claim(GoldForCandy), "AlreadyClaimed");
    EXPECT_EQ(itemCount(player.account, Candy), candy - 300);
    EXPECT_EQ(player.account.info.gold, gold + 1000);
    EXPECT_EQ(stateOf(caller, GoldForCandy, Carnival), Received);
    EXPECT_EQ(stateOf(visitor("tablet"), GoldForCandy, Carnival), Runs);
}

TEST_F(PromotionRules, OnlyDaysSinceTheFirstVisitCanBeMissed) {
    using namespace SignDayState;
    constexpr int Thursday = 4;
    while (Clock::calendar(Clock::nowSeconds()).weekday != Thursday) Clock::advance(24 * 3600);
    visitor("new");
    Clock::advance(24 * 3600);
    std::vector<int> days;
    for (const record::EventReward& day : ask<GC_PERDAY_EVENT>(visitor("new"), CG_ASK_PERDAY_EVENT{.force = 1}).rewards)
        days.push_back(day.state);
    EXPECT_EQ(days, (std::vector<int>{NotDue, NotDue, NotDue, Missed, SignDayState::Claimable, NotDue, NotDue}));
}

TEST_F(PromotionRules, APaymentRaisesTheVipLevelAndOpensTheFirstTopUp) {
    EXPECT_EQ(stateOf(caller, TopUp), -1) << "nobody can pay by himself";
    EXPECT_EQ(claim(TopUp), "NoTopUpYet");
    caller.inbox.clear();
    countPayment(playerOf(caller), 30);
    wait();
    const auto risen = only<GC_VIP_LEVEL_UP>(caller);
    EXPECT_EQ(std::tuple(risen.oldLevel, risen.newLevel, risen.totalPay), std::tuple(0, 2, 30));
    EXPECT_EQ(claim(TopUp), "");
    EXPECT_EQ(claim(TopUp), "AlreadyClaimed");
    restartServer();
    EXPECT_EQ(stateOf(visitor("phone"), TopUp), Received);
}

TEST_F(PromotionRules, AMissionIsADailyTaskThatPaysOnceAndCanBeExchanged) {
    const auto missions = [&] { return ask<GC_GET_MISSION_LIST>(caller, CG_GET_MISSION_LIST{}).missions; };
    const std::string visit = missions().front().Id;
    EXPECT_EQ(ask<GC_REWARD_MISSION>(caller, CG_REWARD_MISSION{visit}).errMsg, "");
    EXPECT_EQ(ask<GC_REWARD_MISSION>(caller, CG_REWARD_MISSION{visit}).errMsg, "AlreadyClaimed");
    EXPECT_EQ(claim(std::stoi(visit)), "AlreadyClaimed");
    const auto exchanged = ask<GC_FLUSH_MISSION>(caller, CG_FLUSH_MISSION{visit});
    EXPECT_EQ(missions().front().Id, exchanged.mission.Id);
    EXPECT_NE(exchanged.mission.Id, visit);
    EXPECT_EQ(ask<GC_REWARD_MISSION>(caller, CG_REWARD_MISSION{visit}).errMsg, "InvalidRequest");
}

TEST_F(PromotionRules, TheRunOfDaysAndTheNewcomersGiftsAreTheSame) {
    EXPECT_EQ(ask<GC_NEWSIGN_INFO>(caller, CG_NEWSIGN_INFO{2}).errMsg, "NotYet");
    const auto claimed = ask<GC_NEWSIGN_INFO>(caller, CG_NEWSIGN_INFO{1});
    EXPECT_EQ(std::tuple(claimed.errMsg, claimed.getRewards.size()), std::tuple("", 1u));
    EXPECT_EQ(ask<GC_GET_REWARD>(caller, CG_GET_ONE_ROOKIE_REWARD{1}).msg, "AlreadyClaimed");
}

TEST_F(PromotionRules, MidnightBringsTheNextDaysGiftsToWhoIsThere) {
    constexpr int WeeklyCard = 102;
    ASSERT_TRUE(finishPayment(playerOf(caller), WeeklyCard));
    wait();
    for (const AnyMessage& gift : {AnyMessage(CG_GET_ONE_ROOKIE_REWARD{1}), AnyMessage(CG_GET_PERDAY_REWARD{0})})
        EXPECT_EQ(ask<GC_GET_REWARD>(caller, gift).msg, "");
    EXPECT_EQ(std::tuple(stateOf(caller, NewcomersGifts), stateOf(caller, DailyGifts)), std::tuple(Runs, Runs));
    caller.inbox.clear();
    // The session lasts through these hours, since the caller sends heartbeats all along.
    while (Clock::calendar(Clock::nowSeconds()).hour != 0) {
        Clock::advance(60);
        wait(0.2);
    }
    EXPECT_EQ(caller.heard<GC_CHANGE_DAY>().size(), 1u);
    EXPECT_LT(only<GC_CARD_LIMIT>(caller).weekLimitTime, 7 * 24 * 3600);
    for (const int id : {NewcomersGifts, DailyGifts}) EXPECT_EQ(stateOf(caller, id), Claimable) << id;
    EXPECT_EQ(std::ranges::count(playerOf(caller).account.mails, "WeeklyCard", &record::Mail::title), 2);
}

// The free daily tries at the wheels and the range come at five o'clock.
TEST_F(PromotionRules, WhoIsThereOrComesBackHearsOnceOfEachMidnightAndEachFiveOClock) {
    const auto hears = [&](double hours) {
        caller.inbox.clear();
        Clock::shiftWall(hours * 3600);
        wait(1);
        return caller.heard<GC_CHANGE_DAY>().size();
    };
    // The clock begins at noon.
    EXPECT_EQ(hears(11), 0u);
    EXPECT_EQ(hears(2), 1u);
    EXPECT_EQ(hears(3), 0u);
    EXPECT_EQ(hears(2), 1u);
    EXPECT_EQ(hears(16), 0u);
    Player& player = playerOf(caller);
    const Peer link = std::exchange(player.logic, 0);
    EXPECT_EQ(hears(4), 0u);
    player.logic = link;
    EXPECT_EQ(hears(0), 1u);
}

} // namespace
