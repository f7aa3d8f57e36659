#include "app/layer/vip/data/VipModule.h"
#include "app/utility/UserInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "server/rules/Payments.h"
#include "tests/support/PlayedGame.h"

namespace {

class PlayedPayment : public PlayedGame {
protected:
    static constexpr int BigPack = 4, MonthlyCard = 101, WeeklyCard = 102;

    void pay(int offer) {
        const int64_t gems = UserInfo::getUserGem();
        ASSERT_TRUE(server::finishPayment(*player(), offer));
        wait(0.5f);
        EXPECT_GT(UserInfo::getUserGem(), gems) << offer;
    }
    void closeReward() {
        Popup::PopAll();
        wait(1);
    }
    void expectTrueTotals() {
        const record::UserInfo& account = player()->account.info;
        EXPECT_EQ(UserInfo::getUserGem(), account.gems);
        EXPECT_EQ(UserInfo::getUserGold(), account.gold);
        EXPECT_EQ(UserInfo::getVipLevel(), account.vipLevel);
        EXPECT_EQ(GetVipInstance().getPay(), account.totalPay);
        EXPECT_EQ(UserInfo::getMonthlyCardDays(), 30);
        EXPECT_EQ(UserInfo::getWeekCardDays(), 7);
    }
};

TEST_F(PlayedPayment, WhatWasPaidForIsThereAtOnceAndAfterTheNextLogin) {
    start();
    logIn();
    for (const int offer : {BigPack, MonthlyCard, WeeklyCard}) pay(offer);
    EXPECT_GT(UserInfo::getVipLevel(), 0);
    expectTrueTotals();
    tap("MenuEvents");
    await("event2");
    tap("event2");
    tap("claim2");
    await("Tap to close");
    wait(1);
    expectTrueTotals();
    closeReward();
    tap("back");
    wait(1);
    ViewRoute::current().GoTo("PayView");
    for (const char* gift : {"starterGift", "gift1"}) {
        await(gift);
        wait(1);
        tap(gift);
        await("Tap to close");
        closeReward();
        expectTrueTotals();
    }
    tap("gift2");
    await("NotYet");
    restart();
    logIn();
    expectTrueTotals();
}

} // namespace
