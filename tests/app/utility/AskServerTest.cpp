#include "app/utility/AskServer.h"

#include "app/events/LinkEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/season/SeasonModule.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "tests/support/ClientTest.h"
#include "varogame/ButtonFactory.h"

namespace {

class AskServerTest : public ClientTest {
protected:
    bool buy(int id, AskOptions options = {}) {
        return askServer<GC_BUY_ITEM>(
            CG_BUY_ITEM{.id = id}, [this](const GC_BUY_ITEM& reply) { bought.push_back(reply.id); },
            std::move(options));
    }

    std::vector<int> bought;
};

TEST_F(AskServerTest, ADoubleTapPaysOnceAndTheSignGoesWithTheReply) {
    EXPECT_TRUE(buy(3));
    EXPECT_FALSE(buy(3));
    EXPECT_EQ(sent<CG_BUY_ITEM>().size(), 1u);
    EXPECT_TRUE(LoadingSign::isShown());
    deliver(GC_BUY_ITEM{.id = 3});
    deliver(GC_BUY_ITEM{.id = 3});
    EXPECT_EQ(bought, std::vector{3});
    EXPECT_FALSE(LoadingSign::isShown());
    wait(11);
    EXPECT_FALSE(toasted("AnswerLookedUp"));
}

TEST_F(AskServerTest, AReplyAfterTheWaitOrOnTheNextSceneStillCountsOnce) {
    int givenUp = 0;
    buy(3, {.onGivenUp = [&] { ++givenUp; }});
    wait(10.1f);
    EXPECT_TRUE(toasted("AnswerLookedUp"));
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_TRUE(buy(4));
    useScreen({1334, 750});
    deliver(GC_BUY_ITEM{.id = 3});
    deliver(GC_BUY_ITEM{.id = 4});
    deliver(GC_BUY_ITEM{.id = 5});
    EXPECT_EQ(bought, (std::vector{3, 4}));
    EXPECT_EQ(givenUp, 1);
}

TEST_F(AskServerTest, ARefusalMayBeAMessageOfItsOwn) {
    GetSeasonInstance().buyTicket();
    EXPECT_TRUE(AskServer::isAwaited(GC_BUY_SEASON_TICKET::Name));
    deliver(GC_BUY_SEASON_TICKET_FAIL{"NotEnoughGems"});
    EXPECT_FALSE(AskServer::isAwaited(GC_BUY_SEASON_TICKET::Name));
    EXPECT_TRUE(toasted("NotEnoughGems"));
    GetSeasonInstance().buyTicket();
    EXPECT_EQ(sent<CG_BUY_SEASON_TICKET>().size(), 2u);
}

TEST_F(AskServerTest, ANewLinkEndsTheWait) {
    buy(3);
    EventManager::dispatchEvent(GameReConnect{});
    EXPECT_TRUE(toasted("AnswerLookedUp"));
    EXPECT_TRUE(buy(3));
}

TEST_F(AskServerTest, AHeldButtonTakesNoTapAndLeavesTheScreenFree) {
    int elsewhere = 0;
    const auto button = show(ButtonFactory::touchButton({100, 100}), {.at = Vec2{200, 200}});
    show(ButtonFactory::touchButton({100, 100}, [&] { ++elsewhere; }), {.at = Vec2{600, 200}});
    button->registerControlEventHandler([&] { buy(3, {.control = button}); });
    tapAt({200, 200});
    tapAt({200, 200});
    tapAt({600, 200});
    EXPECT_EQ(sent<CG_BUY_ITEM>().size(), 1u);
    EXPECT_EQ(elsewhere, 1);
    deliver(GC_BUY_ITEM{.id = 3});
    tapAt({200, 200});
    EXPECT_EQ(sent<CG_BUY_ITEM>().size(), 2u);
}

} // namespace
