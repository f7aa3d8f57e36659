#include "app/events/LinkEvents.h"
#include "app/events/ShopEvents.h"
#include "app/messages_cn/Plausible.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/skeleton/Skeleton.h"
#include "game/shooting/ShootingTest.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

using record::RodeoInfo;

constexpr RodeoInfo level(int canBiHit = 1) {
    return {.monsterId = 100001,
            .gunMoveSpeed = 150,
            .gunMoveRange = 90,
            .bulletRange = 20,
            .bulletSpeed = 1000,
            .attackScope = "76:96",
            .moveRoute = "0_0.1_700,30_0.5_700,62_0.4_450,110_0_600",
            .rewardItemType = 27,
            .rewardItemNum = 10,
            .canBiHit = canBiHit};
}

class DuelTest : public ClientTest {
protected:
    void openRange() {
        UserInfo::setUserId(1);
        UserInfo::setUserGem(20);
        G_ShootingVM().Open();
        deliver(GC_GET_RODEO_INFO_MESSAGE{.leftTimes = 3, .timesCost = 5});
        wait(0.5f);
    }
    // Taps "start", and waits for the request for a duel.
    void askForDuel() {
        clearSent();
        tap("start");
        ASSERT_TRUE(waitUntil([&] { return sent<CG_RODEO_START_MESSAGE>().size() == 1; }));
    }
    // Begins a duel with these levels, up to the first attempt.
    ShootingTest& play(std::vector<RodeoInfo> levels, int lives = 3) {
        openRange();
        askForDuel();
        deliver(GC_RODEO_START_MESSAGE{.leftTimes = 2, .lifeTimes = lives, .buylifeCost = 4, .rodeoInfos = levels});
        awaitAttempt();
        return *findOfType<ShootingTest>();
    }
    void awaitAttempt() {
        EXPECT_TRUE(waitUntil([&] { return findOfType<ShootingTest>() && duel().IsRuning(); })) << screenTexts();
    }
    void failAttempt() {
        duel().Fail();
        EXPECT_TRUE(waitUntil([&] { return shown("buyLife"); })) << screenTexts();
    }
    ShootingTestModule& duel() { return G_ShootingVM().Game(); }
};

TEST_F(DuelTest, AShotDoesWhatItsMomentPromises) {
    ShootingTest& field = play(std::vector(40, level()), 99);
    int hits = 0;
    for (int moment = 0; moment < 36; ++moment) {
        SCOPED_TRACE(moment);
        frames(30 + moment * 7);
        ASSERT_TRUE(field.CanShoot());
        const bool promised = field.WouldHit();
        const int before = duel().Level();
        press(Key::Space);
        ASSERT_TRUE(waitUntil([&] { return !duel().IsRuning(); }, 2));
        EXPECT_EQ(duel().Level(), before + promised);
        hits += promised;
        if (!promised) {
            ASSERT_TRUE(waitUntil([&] { return shown("buyLife"); }));
            tap("buyLife");
            deliver(GC_BUY_RODEO_LIFE_MESSAGE{.rodeoInfos = std::vector(40, level())});
        }
        awaitAttempt();
    }
    EXPECT_GT(hits, 3);
}

TEST_F(DuelTest, AMarkedLevelIsMissedAtAnyMomentAndAHeldShotEndsWithItsAttempt) {
    ShootingTest& field = play({level(0)}, 99);
    for (int moment = 0; moment < 12; ++moment) {
        SCOPED_TRACE(moment);
        frames(25 + moment * 13);
        press(Key::Space);
        ASSERT_TRUE(waitUntil([&] { return shown("buyLife"); }, 20));
        EXPECT_EQ(duel().Level(), 1);
        tap("buyLife");
        deliver(GC_BUY_RODEO_LIFE_MESSAGE{.rodeoInfos = {level(0)}});
        UserInfo::setUserGem(20);
        frames(20);
        EXPECT_TRUE(field.CanShoot()) << "nobody has tapped in this attempt";
    }
}

TEST_F(DuelTest, ARefusedLifeIsOfferedAgainAndWithoutAnyWordTheDuelEndsWithItsPrizes) {
    play({level()});
    failAttempt();
    tap("buyLife");
    deliver(GC_BUY_RODEO_LIFE_MESSAGE{.errorCode = 1, .errorMessage = "NotEnoughGems"});
    frames(2);
    EXPECT_TRUE(shown("buyLife"));
    EXPECT_EQ(UserInfo::getUserGem(), 20);

    tap("buyLife");
    wait(21);
    ASSERT_EQ(sent<CG_GET_RODEO_REWARD_MESSAGE>().size(), 1u) << "what was cleared before is paid";
    EXPECT_EQ(sent<CG_GET_RODEO_REWARD_MESSAGE>().back().maxIndex, 0);
    deliver(GC_GET_RODEO_REWARD_MESSAGE{});
    deliver(GC_BUY_RODEO_LIFE_MESSAGE{.rodeoInfos = {level()}});
    wait(1);
    EXPECT_FALSE(duel().IsRuning());
    tap("back");
    frames(2);
    EXPECT_EQ(G_ViewManager::ViewName(), "ShootingView");
}

TEST_F(DuelTest, WhetherALifeWasBoughtIsFoundOutWithoutItsAnswer) {
    play({level(), level()});
    duel().Hit();
    awaitAttempt();
    failAttempt();
    for (const bool isBought : {false, true}) {
        tap("buyLife");
        clearSent();
        wait(11);
        EventManager::dispatchEvent(GameReConnect{});
        ASSERT_EQ(sent<CG_RODEO_START_MESSAGE>().size(), 2u) << "the first may have got lost";
        deliver(GC_BUY_RODEO_LIFE_MESSAGE{.rodeoInfos = {level(), level()}}); // late
        const int lives = isBought ? 2 : 3;
        deliver(GC_RODEO_START_MESSAGE{.lifeTimes = lives, .buylifeCost = 9, .rodeoInfos = {level(), level()}});
        frames(2);
        EXPECT_EQ(std::pair(duel().IsRuning(), shown("buyLife")), std::pair(isBought, !isBought));
        EXPECT_EQ(std::pair(duel().Level(), duel().BuyMax() - duel().BuyTimes()), std::pair(2, lives));
    }
    EXPECT_EQ(duel().BuyLifePrice(), 9);
}

TEST_F(DuelTest, ASettlementThatFailsLeadsOutAndALateOnePaysOnce) {
    play({level(), level()});
    duel().Hit();
    awaitAttempt();
    failAttempt();
    tap("endDuel");
    EXPECT_EQ(sent<CG_GET_RODEO_REWARD_MESSAGE>().back().maxIndex, 1);
    wait(11);
    tap("sure");
    frames(2);
    EXPECT_EQ(G_ViewManager::ViewName(), "ShootingView");
    clearSent();
    deliver(GC_GET_RODEO_REWARD_MESSAGE{.intergral = 10});
    frames(2);
    EXPECT_EQ(sent<CG_GET_RODEO_INFO_MESSAGE>().size(), 1u) << "the range tells how many tickets there are";
    EXPECT_EQ(G_ViewManager::ViewName(), "ShootingView");
}

TEST_F(DuelTest, ADuelThatIsBrokenOffIsSettledWithWhatHasBeenWon) {
    struct Case {
        int hits;
        int lives;
        int settledWith;
    };
    // Without a life left, the server expects the number of the lost level.
    for (const auto& [hits, lives, settledWith] : {Case{0, 3, 0}, {1, 3, 1}, {3, 3, 3}, {1, 0, 2}, {3, 0, 3}}) {
        SCOPED_TRACE(fmt::format("{} hits, {} lives", hits, lives));
        play({level(), level(), level()}, lives);
        for (int i = 0; i < hits; ++i) {
            awaitAttempt();
            duel().Hit();
        }
        clearSent();
        G_ViewManager::PopToRoot();
        frames(2);
        ASSERT_EQ(sent<CG_GET_RODEO_REWARD_MESSAGE>().size(), 1u);
        EXPECT_EQ(sent<CG_GET_RODEO_REWARD_MESSAGE>()[0].maxIndex, settledWith);

        restart(); // before the answer
        UserInfo::setUserId(1);
        duel().Settle();
        ASSERT_EQ(sent<CG_GET_RODEO_REWARD_MESSAGE>().size(), 1u);
        EXPECT_EQ(sent<CG_GET_RODEO_REWARD_MESSAGE>()[0].maxIndex, settledWith);
        deliver(GC_GET_RODEO_REWARD_MESSAGE{.rewardIndex = hits});
        EXPECT_EQ(toasted({"DuelPaid", {hits}}), hits > 0);
        duel().Settle();
        EXPECT_EQ(sent<CG_GET_RODEO_REWARD_MESSAGE>().size(), 1u);
    }
}

TEST_F(DuelTest, MaxAsksForNoMoreTriesThanTheServerCanTell) {
    openRange();
    UserInfo::setUserGem(5'000'000'000);
    tap("buyTries");
    tap("most");
    tap("buy");
    ASSERT_EQ(sent<CG_BUY_RODEO_TIMES_MESSAGE>().size(), 1u);
    EXPECT_EQ(sent<CG_BUY_RODEO_TIMES_MESSAGE>()[0].buyTimes, MostPlausible - 3);
}

TEST_F(DuelTest, BoughtTriesLeadOnFromTheResultAndThoseOfANewDayWait) {
    play({level()});
    failAttempt();
    tap("endDuel");
    deliver(GC_GET_RODEO_REWARD_MESSAGE{.intergral = 10});
    wait(2);
    clearSent();
    G_ShootingVM().leftTimes.set(0);
    tap("again");
    ASSERT_TRUE(shown("buy"));
    deliver(GC_GET_RODEO_INFO_MESSAGE{.free = 3, .timesCost = 5});
    wait(3);
    EXPECT_FALSE(shown("buy"));
    EXPECT_TRUE(shown("again"));
    EXPECT_TRUE(sent<CG_RODEO_START_MESSAGE>().empty());

    G_ShootingVM().leftTimes.set(0);
    tap("again");
    tap("buy");
    deliver(GC_BUY_RODEO_TIMES_MESSAGE{.leftTimes = 1});
    EXPECT_TRUE(waitUntil([&] { return sent<CG_RODEO_START_MESSAGE>().size() == 1; }));
}

TEST_F(DuelTest, NothingIsLeftOfTheOpenCurtain) {
    const auto isCurtainShown = [] {
        return std::ranges::any_of(Director::runningScene()->children(), [](const auto& child) {
            return dynamic_cast<const Skeleton*>(child.get()) && child->isVisible();
        });
    };
    openRange();
    for (int start = 0; start < 2; ++start) {
        askForDuel();
        EXPECT_TRUE(isCurtainShown());
        deliver(GC_RODEO_START_MESSAGE{.leftTimes = 3});
        wait(3);
        EXPECT_FALSE(isCurtainShown());
    }
}

TEST_F(DuelTest, AStartWithoutAPlayableDuelOpensTheCurtainAgain) {
    const auto with = [](auto change) {
        RodeoInfo broken = level();
        change(broken);
        return std::vector{level(), broken};
    };
    const std::vector<RodeoInfo> unplayable[] = {
        {},
        with([](RodeoInfo& info) { info.bulletSpeed = 0; }),
        with([](RodeoInfo& info) { info.bulletSpeed = 0.01; }),
        with([](RodeoInfo& info) { info.moveRoute = ""; }),
        with([](RodeoInfo& info) { info.moveRoute = "40_1"; }),
        with([](RodeoInfo& info) { info.moveRoute = "100_0_0"; }),
        with([](RodeoInfo& info) { info.moveRoute = "0_1_500"; }),
        with([](RodeoInfo& info) { info.attackScope = "76"; }),
    };
    openRange();
    for (const auto& levels : unplayable) {
        askForDuel();
        deliver(GC_RODEO_START_MESSAGE{.leftTimes = 3, .rodeoInfos = levels});
        EXPECT_TRUE(toasted("ShootingNoDuel"));
        wait(3);
        EXPECT_EQ(G_ViewManager::ViewName(), "ShootingView");
    }
    // No answer at all.
    askForDuel();
    wait(11);
    askForDuel();
    deliver(GC_RODEO_START_MESSAGE{.rodeoInfos = {level()}});
    awaitAttempt();
    // If the next duel doesn't start, the field closes.
    duel().Hit();
    ASSERT_TRUE(waitUntil([&] { return !sent<CG_GET_RODEO_REWARD_MESSAGE>().empty(); }));
    deliver(GC_GET_RODEO_REWARD_MESSAGE{});
    G_ShootingVM().leftTimes.set(1);
    G_ShootingVM().bought.emit();
    ASSERT_TRUE(waitUntil([&] { return sent<CG_RODEO_START_MESSAGE>().size() == 2; }));
    deliver(GC_RODEO_START_MESSAGE{.errorCode = 1, .errorMessage = "NoTriesLeft"});
    frames(2);
    EXPECT_EQ(G_ViewManager::ViewName(), "ShootingView");
}

} // namespace
