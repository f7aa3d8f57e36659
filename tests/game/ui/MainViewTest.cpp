#include "app/events/VideoEvents.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "engine/Platform.h"
#include "game/ClientConfig.h"
#include "game/ui/ViewRoute.h"
#include "tests/support/ClientTest.h"

namespace {
class MainViewTest : public ClientTest {
protected:
    MainViewTest() {
        ViewRoute::Create()->Run(scene(), developerRoutes());
        ViewRoute::current().GoTo("MainView");
        clearSent();
    }

    const std::vector<LinkAddress>& battleLinks() const { return link().opened(MessageChannel::Battle); }

    const GC_BATTLE_KEY key{.port = 7200, .battleIp = "battle.test", .key = "sesame"};
};

TEST_F(MainViewTest, ABattleKeyOpensTheLinkAndStaysOutOfTheLog) {
    deliver(GC_BATTLE_KEY{.port = 7200, .battleIp = "battle.test"});
    EXPECT_TRUE(battleLinks().empty());
    deliver(key);
    frames(2);
    ASSERT_EQ(battleLinks().size(), 1u);
    EXPECT_FALSE(battleLinks()[0].overTcp);
    EXPECT_EQ(sentNames(), Names{"CG_CHECK_BATTLE_KEY"});
    EXPECT_FALSE(logged("sesame"));
}

TEST_F(MainViewTest, TheStoreReviewGoesOverTcp) {
    Platform::pretend(Platform::Kind::Ios);
    G_ClientConfig::values().Server = "audit";
    deliver(key);
    ASSERT_EQ(battleLinks().size(), 1u);
    EXPECT_TRUE(battleLinks()[0].overTcp);
}

TEST_F(MainViewTest, EachFinishedVideoPlaysItsOwnAnimation) {
    const Node& root = *ViewRoute::current().Get("MainView")->Root();
    const size_t atRest = root.children().size();
    EventManager::dispatchEvent(VIDEO_MULTIREWARD{});
    wait(0.5f);
    EventManager::dispatchEvent(VIDEO_GROWUPREWARD{});
    EXPECT_EQ(root.children().size(), atRest + 2);
    wait(0.6f);
    EXPECT_EQ(root.children().size(), atRest + 1);
}
} // namespace
