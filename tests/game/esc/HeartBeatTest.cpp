#include "app/dialog/ReconnectDialog.h"
#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/utility/UserInfo.h"
#include "game/esc/system/BattleHeartBeatSystem.h"
#include "game/esc/system/HeartBeatSystem.h"
#include "game/ui/Popup.h"
#include "game/utility/Requests.h"
#include "tests/support/MatchTest.h"

namespace {

class HeartBeatFixture : public MatchTest {
protected:
    HeartBeatFixture() {
        NetworkManager::InitMsg();
        NetworkManager::InitTcpIp("127.0.0.1", 9000);
        NetworkManager::ConnectTcp();
        NetworkManager::updateMessage();
        UserInfo::setTempUserToken("token");
        UserInfo::updateUserToken();
        _connects = link.opened(MessageChannel::Logic).size();
        listeners += EventManager::addEventListener<REFRESH_DELAY_UDP>(
            [this](const REFRESH_DELAY_UDP& event) { delays.push_back(event.udpDelay); });
        listeners += EventManager::addEventListener<GameReConnect>([this] {
            ++returns;
            EXPECT_FALSE(NetworkManager::isSessionLost());
        });
    }

    void seconds(float time) { step(0.5f, static_cast<int>(time * 2)); }
    size_t attempts() const { return link.opened(MessageChannel::Logic).size() - _connects; }
    // Any reply will do for a safe request.
    void loseLink() {
        link.report(MessageChannel::Logic, LinkReport::Kind::Lost);
        NetworkManager::updateMessage();
    }
    void pushRequest() {
        G_Utility::PushTcpSafeMsg(GC_SYSTEM_ANNOUNCE::MessageId, [this] { ++requests; });
    }
    void answerRequest() { deliver(GC_SYSTEM_ANNOUNCE{}); }

    int requests = 0;
    // How often GameReConnect was dispatched.
    int returns = 0;
    std::vector<int> delays;
    Connections listeners;

private:
    size_t _connects = 0;
};

class HeartBeatTest : public HeartBeatFixture {
protected:
    HeartBeatTest() { systems.Add<HeartBeatSystem>(); }
};

TEST_F(HeartBeatTest, BeatsEveryThreeSecondsAndShowsTheDelay) {
    seconds(0.5f);
    deliver(GC_HEARTBEAT_TCP{});
    seconds(2.5f);
    deliver(GC_HEARTBEAT_TCP{});
    EXPECT_EQ(sent<CG_HEARTBEAT_TCP>().size(), 1u);
    EXPECT_EQ(delays, (std::vector{500, 998}));

    EventManager::dispatchEvent(GameUdpActive{"key"});
    seconds(0.5f);
    deliver(GC_TELL_ME_YOUR_KEY{});
    EXPECT_EQ(sent<CG_HEARTBEAT_TCP>().size(), 2u);
    EXPECT_EQ(sent<CG_HEARTBEAT_UDP>().size(), 1u);
    EXPECT_EQ(sent<CG_RECONNECT_CHECK_BATTLE_KEY>().at(0).key, "key");
}

TEST_F(HeartBeatTest, SilenceLeadsThroughAReconnectBackToTheHeldRequests) {
    seconds(10);
    EXPECT_EQ(attempts(), 0u);
    seconds(0.5f);
    EXPECT_EQ(attempts(), 1u);
    EXPECT_TRUE(ReconnectDialog::isShown());
    pushRequest();
    link.clearSent();

    NetworkManager::updateMessage();
    deliver(GC_HEARTBEAT_TCP{});
    EXPECT_EQ(link.sentNames(), (std::vector<std::string>{"CG_HEARTBEAT_TCP", "CG_RECONNECT"}));
    EXPECT_EQ(sent<CG_RECONNECT>().at(0).token, "token");
    deliver(GC_RECONNECT{.success = 1});
    EXPECT_FALSE(ReconnectDialog::isShown());
    EXPECT_EQ(requests, 0);

    deliver(GC_HEARTBEAT_TCP{});
    deliver(GC_HEARTBEAT_TCP{});
    EXPECT_EQ(requests, 1);
}

TEST_F(HeartBeatTest, ALinkThatIsKnownToBeLostIsMendedAtOnceAndByTheNextSceneIfThisOneEnds) {
    loseLink();
    seconds(0.5f);
    EXPECT_EQ(attempts(), 1u);
    systems.Destroy();
    SystemList next;
    next.Add<HeartBeatSystem>();
    next.Start();
    NetworkManager::updateMessage();
    next.OnUpdate(0.1f);
    EXPECT_EQ(attempts(), 2u);
    deliver(GC_HEARTBEAT_TCP{});
    EXPECT_EQ(returns, 0);
    for (int i = 0; i < 2; ++i) deliver(GC_RECONNECT{.success = 1});
    EXPECT_EQ(returns, 1);
}

TEST_F(HeartBeatTest, WithoutATokenAReplyEndsTheReconnecting) {
    UserInfo::cleanUserToken();
    seconds(10.5f);
    deliver(GC_HEARTBEAT_TCP{});
    seconds(9);
    EXPECT_TRUE(sent<CG_RECONNECT>().empty());
    EXPECT_FALSE(ReconnectDialog::isShown());
    EXPECT_EQ(attempts(), 1u);
}

TEST_F(HeartBeatTest, GivesUpOnceAfter25Attempts) {
    seconds(10.5f + 24 * 5.5f);
    EXPECT_EQ(attempts(), 25u);
    EXPECT_EQ(Popup::Count(), 0);
    seconds(0.5f);
    EXPECT_EQ(Popup::Count(), 1);
    EXPECT_FALSE(link.isOpen(MessageChannel::Logic));

    deliver(GC_RECONNECT{.success = 0});
    seconds(20);
    EXPECT_EQ(Popup::Count(), 1);
    EXPECT_EQ(attempts(), 25u);
}

TEST_F(HeartBeatTest, ARefusedBattleKeyGivesUpTheRunButNoLobby) {
    deliver(GC_TELL_ME_YOUR_KEY{});
    deliver(GC_CHECK_BATTLE_RESULT{.result = 0});
    EXPECT_TRUE(sent<CG_RECONNECT_CHECK_BATTLE_KEY>().empty());
    EXPECT_EQ(Popup::Count(), 0);
    EventManager::dispatchEvent(GameUdpActive{"key"});
    deliver(GC_CHECK_BATTLE_RESULT{.result = 1});
    EXPECT_EQ(Popup::Count(), 0);
    deliver(GC_CHECK_BATTLE_RESULT{.result = 0});
    EXPECT_EQ(Popup::Count(), 1);
}

TEST_F(HeartBeatTest, ASecondRequestForAPendingReplyIsSentToo) {
    pushRequest();
    deliver(GC_HEARTBEAT_TCP{});
    pushRequest();
    answerRequest();
    deliver(GC_HEARTBEAT_TCP{});
    EXPECT_EQ(requests, 2);
    answerRequest();
    EXPECT_EQ(EventManager::listenerCount(GC_SYSTEM_ANNOUNCE::Name), 0u);

    systems.Destroy();
    pushRequest();
    deliver(GC_HEARTBEAT_TCP{});
    EXPECT_EQ(requests, 2);
}

class BattleHeartBeatTest : public HeartBeatFixture {
protected:
    BattleHeartBeatTest() {
        NetworkManager::InitBattleKey({.port = 9001, .battleIp = "127.0.0.1", .key = "key"});
        EventManager::dispatchEvent(GameUdpActive{"key"});
        listeners += EventManager::addEventListener<BattleUdpLineState>(
            [this](const BattleUdpLineState& event) { offLine.push_back(event.isOffLine); });
        listeners += EventManager::addEventListener<BattleOutLine>([this] { ++outLines; });
    }

    BattleHeartBeatSystem& system = systems.Add<BattleHeartBeatSystem>();
    std::vector<bool> offLine;
    int outLines = 0;
};

TEST_F(BattleHeartBeatTest, TellsWhenTheBattleLinkFallsSilentAndComesBack) {
    seconds(1);
    deliver(GC_HEARTBEAT{});
    seconds(5);
    EXPECT_TRUE(offLine.empty());
    EXPECT_EQ(sent<CG_HEARTBEAT_UDP>().size(), 4u);
    seconds(2);
    deliver(GC_HEARTBEAT{});
    EXPECT_EQ(offLine, (std::vector{true, false}));
    EXPECT_EQ(delays.front(), 10);
    EXPECT_GT(delays.back(), 500) << "it grows while nothing comes";

    system.CloseUdp();
    link.clearSent();
    seconds(8);
    EXPECT_EQ(offLine.size(), 2u);
    EXPECT_TRUE(sent<CG_HEARTBEAT_UDP>().empty());
}

TEST_F(BattleHeartBeatTest, WhenTheBattleLinkAloneStaysSilentTheServerIsAskedForTheMatch) {
    int offers = 0;
    listeners += EventManager::addEventListener<BattleUnreachable>([&] { ++offers; });
    const auto hearOnlyTheLogicLink = [this](int time) {
        for (int i = 0; i < time; ++i) {
            seconds(1);
            deliver(GC_HEARTBEAT_TCP{});
        }
    };
    hearOnlyTheLogicLink(31);
    EXPECT_EQ(sent<CG_MATCHING_STATE>().size(), 1u);
    const size_t opened = link.opened(MessageChannel::Battle).size();
    deliver(GC_BATTLE_KEY{.port = 9002, .battleIp = "127.0.0.1", .key = "new"});
    EXPECT_EQ(link.opened(MessageChannel::Battle).size(), opened + 1);
    EXPECT_EQ(offers, 0);
    hearOnlyTheLogicLink(30);
    EXPECT_EQ(offers, 1);
}

TEST_F(BattleHeartBeatTest, AReconnectResendsAndAfterLongSilenceReopensTheBattleLink) {
    const size_t opened = link.opened(MessageChannel::Battle).size();
    pushRequest();
    seconds(24.5f);
    deliver(GC_HEARTBEAT_TCP{});
    EXPECT_EQ(sent<CG_RECONNECT>().size(), 1u);
    EXPECT_EQ(requests, 0);
    deliver(GC_RECONNECT{.success = 1});
    EXPECT_EQ(link.opened(MessageChannel::Battle).size(), opened);

    seconds(0.5f);
    deliver(GC_RECONNECT{.success = 1});
    EXPECT_EQ(link.opened(MessageChannel::Battle).size(), opened + 1);
    EXPECT_EQ(sent<CG_RECONNECT_CHECK_BATTLE_KEY>().at(0).key, "key");
    answerRequest();
    deliver(GC_RECONNECT{.success = 1});
    EXPECT_EQ(requests, 2);
}

TEST_F(BattleHeartBeatTest, ALostLogicLinkIsMendedAtOnceAndItsReturnTold) {
    loseLink();
    seconds(0.5f);
    EXPECT_EQ(attempts(), 1u);
    deliver(GC_HEARTBEAT_TCP{});
    deliver(GC_RECONNECT{.success = 1});
    EXPECT_EQ(returns, 1);
}

TEST_F(BattleHeartBeatTest, GivingUpClosesBothLinksAndIsToldOnce) {
    deliver(GC_CHECK_BATTLE_RESULT{.result = 0});
    seconds(140);
    EXPECT_EQ(outLines, 0);
    seconds(10);
    deliver(GC_RECONNECT{.success = 0});

    EXPECT_EQ(outLines, 1);
    EXPECT_FALSE(link.isOpen(MessageChannel::Logic));
    EXPECT_FALSE(link.isOpen(MessageChannel::Battle));
}

} // namespace
