#include "app/manager/NetworkManager.h"

#include "app/dialog/DisconnectDialog.h"
#include "app/dialog/MaintainDialog.h"
#include "app/dialog/ReconnectDialog.h"
#include "app/events/LinkEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/Plausible.h"
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/scenes/LoadScene.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "engine/Scheduler.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/scenes/TempGameScene.h"
#include "tests/support/ClientTest.h"

namespace {

using Report = LinkReport::Kind;
constexpr auto Logic = MessageChannel::Logic;
constexpr auto Battle = MessageChannel::Battle;

class NetworkManagerTest : public ClientTest {
protected:
    NetworkManagerTest() { clearSent(); }

    // Timers and the pump, a second at a time.
    void passSeconds(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            // A little more than a second, so that timers of one second have fired.
            Clock::advance(1.001);
            Scheduler::update(1);
            NetworkManager::updateMessage();
        }
    }

    void logIn() {
        UserInfo::setTempUserToken("the token");
        UserInfo::updateUserToken();
    }
};

TEST_F(NetworkManagerTest, ThePumpKeepsTheOrderAndSkipsWhatItCannotRead) {
    std::vector<int64_t> order;
    const auto note = [&](const auto& message) { order.push_back(message.orderId); };
    Connections listeners;
    listeners +=
        EventManager::listen(GC_RECONNECT::Name, [&](const void* m) { note(*static_cast<const GC_RECONNECT*>(m)); });
    listeners += EventManager::addEventListener<GC_LOGOUT>(note);
    listeners += EventManager::addEventListener<CG_LOGOUT>(note);

    link().deliver(GC_RECONNECT{.orderId = 11});
    link().deliverFrame({.id = 999});
    link().deliver(CG_LOGOUT{.orderId = 12});
    link().deliver(GC_LOGOUT{.orderId = 13});
    link().deliverFrame({.id = GC_RECONNECT::MessageId, .orderId = 14});
    link().deliver(GC_RECONNECT{.orderId = 15});
    EXPECT_TRUE(order.empty());
    NetworkManager::updateMessage();
    EXPECT_EQ(order, (std::vector<int64_t>{11, 13, 15}));
    EXPECT_EQ(loggedErrors().size(), 1u);
}

TEST_F(NetworkManagerTest, NumbersNearTheEndOfTheirRangeLeaveRoomForSums) {
    std::vector<int> gold, ids;
    const Connection listener = EventManager::addEventListener<GC_BUY_ITEM>([&](const GC_BUY_ITEM& reply) {
        ids.push_back(reply.id);
        gold.push_back(reply.curGold);
    });
    for (const int value : {INT_MAX, INT_MIN, 50'000'000, 1'800'000'000})
        deliver(GC_BUY_ITEM{.id = value, .curGold = value});
    EXPECT_EQ(gold, (std::vector<int>{MostPlausible, -MostPlausible, 50'000'000, MostPlausible}));
    EXPECT_EQ(ids, (std::vector<int>{LastPlausibleId, -LastPlausibleId, 50'000'000, 1'800'000'000}));

    GC_MOVE_POSITION place{};
    int64_t time = 0;
    Connections listeners;
    listeners += EventManager::addEventListener<GC_MOVE_POSITION>([&](const GC_MOVE_POSITION& move) { place = move; });
    listeners +=
        EventManager::addEventListener<GC_RECEIVE_CHAT>([&](const GC_RECEIVE_CHAT& chat) { time = chat.time; });
    deliver(GC_MOVE_POSITION{.userId = INT64_MIN, .x = 3e38f, .y = -3e38f});
    deliver(GC_RECEIVE_CHAT{.time = INT64_MAX});
    EXPECT_EQ(place.userId, INT64_MIN);
    EXPECT_EQ(place.x, static_cast<float>(MostPlausible));
    EXPECT_EQ(place.y, -static_cast<float>(MostPlausible));
    EXPECT_EQ(time, MostPlausibleLong);
}

TEST_F(NetworkManagerTest, AResetFromInsideAListenerEndsTheOldManagerWithItsQueueAndBattleLink) {
    NetworkManager::ConnectUdpBattle();
    int heard = 0;
    Connections listeners;
    listeners += EventManager::addEventListener<GC_LOGOUT>([&] {
        Modules::reset();
        NetworkManager::InitMsg();
        listeners += EventManager::addEventListener<GC_RECONNECT>([&] { ++heard; });
    });
    link().deliver(GC_LOGOUT{});
    deliver(GC_RECONNECT{});
    EXPECT_EQ(heard, 0);
    EXPECT_FALSE(link().isOpen(Battle));
    EXPECT_FALSE(NetworkManager::isConnecting());
    deliver(GC_RECONNECT{});
    EXPECT_EQ(heard, 1);
}

TEST_F(NetworkManagerTest, SendsWaitForTheLinkOneToAName) {
    NetworkManager::closeSocket();
    NetworkManager::sendAsyncMessage(CG_READ_MAIL{.mailId = 1});
    NetworkManager::sendAsyncMessage(CG_READ_MAIL{.mailId = 2}, true);
    EXPECT_TRUE(sent().empty() && !LoadingSign::isShown());

    size_t sentAtConnect = 0;
    const Connection listener = EventManager::addEventListener<SOCKET_CONNECT>([&] { sentAtConnect = sent().size(); });
    raise(Logic, Report::Opened);
    EXPECT_EQ(sentAtConnect, 1u);
    EXPECT_TRUE(LoadingSign::isShown());
    raise(Logic, Report::Lost);
    NetworkManager::sendAsyncMessage(CG_READ_MAIL{.mailId = 3});
    raise(Logic, Report::Opened);
    ASSERT_EQ(sent().size(), 2u);
    EXPECT_EQ(sent<CG_READ_MAIL>()[0].mailId, 2);
}

TEST_F(NetworkManagerTest, WhatCountsEachTimeWaitsInItsOrder) {
    NetworkManager::closeSocket();
    for (const int64_t friendId : {7, 5}) NetworkManager::sendEachMessage(CG_ADD_FRIEND{friendId});
    NetworkManager::sendAsyncMessage(CG_FRIEND_LIST{});
    NetworkManager::sendEachMessage(CG_ADD_FRIEND{6});
    NetworkManager::sendAsyncMessage(CG_FRIEND_LIST{});
    raise(Logic, Report::Opened);
    EXPECT_EQ(sentNames(), (Names{"CG_ADD_FRIEND", "CG_ADD_FRIEND", "CG_ADD_FRIEND", "CG_FRIEND_LIST"}));
    EXPECT_EQ(sent<CG_ADD_FRIEND>()[0].friendId, 7);
}

TEST_F(NetworkManagerTest, WhatASilentLinkHasSwallowedGoesOutOnTheNextOne) {
    raise(Logic, Report::Opened);
    logIn();
    NetworkManager::sendEachMessage(CG_ADD_FRIEND{5});
    deliver(GC_HEARTBEAT_TCP{});
    NetworkManager::sendEachMessage(CG_ADD_FRIEND{6});
    NetworkManager::reconnectInit();
    raise(Logic, Report::Opened);
    deliver(GC_HEARTBEAT_TCP{});
    EXPECT_EQ(sent<CG_ADD_FRIEND>().size(), 2u);
    NetworkManager::tellReconnected();
    ASSERT_EQ(sent<CG_ADD_FRIEND>().size(), 3u);
    EXPECT_EQ(sent<CG_ADD_FRIEND>().back().friendId, 6);
}

TEST_F(NetworkManagerTest, ConnectingAfreshUsesTheLastAddressUnlessOneIsSet) {
    NetworkManager::InitTcpIp("picked", 7001);
    NetworkManager::connectAfresh();
    EXPECT_EQ(link().opened(Logic).back().host, "picked");
    NetworkManager::closeSocket();
    NetworkManager::setServerIP("set");
    NetworkManager::setServerPort(7002);
    NetworkManager::connectToTcpServer();
    NetworkManager::reconnectInit();
    EXPECT_EQ(link().opened(Logic).back().port, 7002);
}

TEST_F(NetworkManagerTest, TheLoginCarriesTheStoredValuesAndLogsNone) {
    GameInfo::setDeviceId("device-7");
    GameInfo::setChannel("sdk_jg");
    GameInfo::setBoundId("bound-7");
    GameInfo::setPlatformAccess_token("access-7");
    GameInfo::setPlatformJVAccess_token("sdk-7");
    GameInfo::setLocalLoginToken("local-7");
    GameInfo::setPhoneNumber("138-7");
    NetworkManager::sendLogin();
    const CG_REQUEST_LOGIN login = sent<CG_REQUEST_LOGIN>().at(0);
    EXPECT_EQ((Names{login.deviceId, login.boundId, login.accessToken, login.channel, login.platform, login.city,
                     login.sdkToken, login.sdkdata, login.sdkLocalToken}),
              (Names{"device-7", "bound-7", "access-7", "sdk_jg", "default", "中国", "sdk-7", "138-7", "local-7"}));
    EXPECT_TRUE(LoadingSign::isShown());
    for (const char* secret : {"device-7", "access-7", "sdk-7", "138-7", "local-7"}) EXPECT_FALSE(logged(secret));

    Platform::pretend(Platform::Kind::Android);
    NetworkManager::sendLogin(1);
    EXPECT_EQ(sent<CG_REQUEST_LOGIN>().at(1).platform, "android");
    EXPECT_EQ(sent<CG_REQUEST_LOGIN>().at(1).isBound, 1);
}

TEST_F(NetworkManagerTest, TwoChatLinesOfOneSecondAreBothConfirmed) {
    const auto& confirmed = heard<SEND_CHAT_MESSAGE_OVER>();
    NetworkManager::sendMainMenuChatMessage({.userId = 5, .message = "one"});
    NetworkManager::sendMainMenuChatMessage({.userId = 6, .message = "two"});
    const auto lines = sent<CG_MAINMENU_CHAT_MESSAGE>();
    EXPECT_EQ(lines.at(0).messageId, Clock::nowSeconds());
    for (const auto& line : lines) deliver(GC_RECEIVE_CHAT{.messageId = line.messageId, .time = 1});
    ASSERT_EQ(confirmed.size(), 2u);
    EXPECT_EQ(confirmed[0].userId, 5);
    EXPECT_EQ(confirmed[1].userId, 6);
}

// The server repeats a batch until it is acknowledged, and holds back later lines until then.
TEST_F(NetworkManagerTest, AChatBatchIsAcknowledgedEachTime) {
    ChatDataManage::loadUnreadList();
    for (int i = 0; i < 2; ++i) deliver(GC_MAINMENU_CHAT_MESSAGE{.chatIndex = 8});
    ASSERT_EQ(sentNames(), (Names{"CG_SYN_CHAT_INDEX", "CG_SYN_CHAT_INDEX"}));
    EXPECT_EQ(sent<CG_SYN_CHAT_INDEX>()[1].chatIndex, 8);
}

TEST_F(NetworkManagerTest, TheResultOfABindingEndsTheBusySignEitherWay) {
    UserInfo::setTempBoundState(4);
    for (const int success : {0, 1}) {
        LoadingSign::show();
        deliver(GC_ACCOUNT_BOUND_RESULT{.success = success, .errMsg = "taken"});
        EXPECT_FALSE(LoadingSign::isShown());
        EXPECT_TRUE(toasted(success ? "account_binding_success" : "taken"));
        EXPECT_EQ(UserInfo::getUserBoundState(), success ? 4 : 0);
    }
}

TEST_F(NetworkManagerTest, ALoginElsewhereLeadsBackToTheLoadingScene) {
    serveStart();
    logIn();
    deliver(GC_OTHER_SIDE_LOGIN{});
    wait(1);
    EXPECT_TRUE(shown("LoginInAnotherDevice"));
    tap("agree");
    EXPECT_TRUE(findOfType<LoadScene>());
    EXPECT_EQ(UserInfo::getUserToken(), "");
}

TEST_F(NetworkManagerTest, AClosingNoticeIsKeptDuringAMatchAndShownOutsideOne) {
    deliver(GC_SERVER_CLOSING{.isClose = 0});
    GameManager::setGameState(GAME_STATE_FIGHT);
    deliver(GC_SERVER_CLOSING{.isClose = 1, .openTime = 5, .content = "back soon"});
    EXPECT_FALSE(findOfType<MaintainDialog>());
    EXPECT_EQ(NetworkManager::getServerCloseData().value().content, "back soon");
    GameManager::setGameState(GAME_STATE_MAIN);
    deliver(GC_SERVER_CLOSING{.isClose = 1, .content = "back soon"});
    EXPECT_TRUE(findOfType<MaintainDialog>());
}

TEST_F(NetworkManagerTest, AClosingNoticeOutlivesADungeonAndLeavesItsControlsFree) {
    const auto enter = [&](std::shared_ptr<Scene> next) {
        Director::replaceScene(std::move(next));
        frames();
        return findOfType<MaintainDialog>() != nullptr;
    };
    UserInfo::setUserId(1001);
    EXPECT_FALSE(enter(GameSceneDeprecated::Create()));
    EXPECT_FALSE(enter(TempGameScene::Create()));
    deliver(GC_SERVER_CLOSING{.isClose = 1, .content = "back soon"});
    EXPECT_FALSE(findOfType<MaintainDialog>());
    EXPECT_TRUE(enter(GameSceneDeprecated::Create()));
    EXPECT_FALSE(enter(TempGameScene::Create()));
    EXPECT_TRUE(enter(GameSceneDeprecated::Create()));
}

TEST_F(NetworkManagerTest, AnAnnouncementIsThereWhenItsEventIsHeard) {
    EXPECT_FALSE(NetworkManager::getSystemNotice());
    std::string title;
    const Connection listener =
        EventManager::addEventListener<SYSTEM_NOTICE>([&] { title = NetworkManager::getSystemNotice()->title; });
    deliver(GC_SYSTEM_ANNOUNCE{.title = "News"});
    EXPECT_EQ(title, "News");
}

TEST_F(NetworkManagerTest, NewMailIsFetchedAndItsStateFollowed) {
    UserInfo::setMailList({{.id = 1}, {.id = 2}});
    deliver(GC_NO_READ_MAIL{});
    EXPECT_EQ(sentNames(), Names{"CG_MAIL_LIST"});
    deliver(GC_MAIL_STATE{.mailId = 2, .state = 1});
    EXPECT_TRUE(UserInfo::isNoReadMail());
    deliver(GC_MAIL_STATE{.mailId = 1, .state = 1});
    EXPECT_FALSE(UserInfo::isNoReadMail());
}

TEST_F(NetworkManagerTest, TheClassicNoticesFollowALostMatch) {
    NetworkManager::initEvent();
    const auto& lost = heard<GAME_DISCONNECT>();
    NetworkManager::ConnectUdpBattle();
    deliver(GC_HAS_NO_MATCHING{});
    EXPECT_TRUE(lost.empty());
    GameManager::setGameState(GAME_STATE_FIGHT);
    deliver(GC_HAS_NO_MATCHING{});
    EXPECT_EQ(lost.size(), 1u);
    EXPECT_FALSE(link().isOpen(Battle));
}

TEST_F(NetworkManagerTest, TheBattleLinkUsesTheLastKeyAndKeepsItsKind) {
    const auto& successes = heard<BATTLE_CONNECT_SUCCESS>();
    NetworkManager::InitBattleKey({.port = 1, .battleIp = "old", .key = "old"});
    NetworkManager::InitBattleKey({.port = 50000 - 65536, .battleIp = "10.0.0.2", .key = "new", .mode = 3});
    NetworkManager::ConnectTcpBattle();
    NetworkManager::reconnectBattle();
    NetworkManager::updateMessage();
    const LinkAddress address = link().opened(Battle).back();
    EXPECT_EQ(std::tie(address.host, address.port, address.key, address.overTcp),
              std::tuple("10.0.0.2", 50000, "new", true));
    EXPECT_EQ(successes.size(), 1u);

    NetworkManager::SendCheckBattleKey();
    EXPECT_EQ(sent<CG_CHECK_BATTLE_KEY>().at(0).key, "new");
    EXPECT_EQ(sent<CG_CHECK_BATTLE_KEY>().at(0).mode, 3);
}

TEST_F(NetworkManagerTest, OnlyABattleLinkThatWasUpIsReopenedAndOnlyUntilItIsClosed) {
    const auto& failures = heard<BATTLE_CONNECT_FAIL>();
    link().answerToOpen = Report::Failed;
    NetworkManager::ConnectUdpBattle();
    passSeconds(5);
    EXPECT_EQ(link().opened(Battle).size(), 1u);

    raise(Battle, Report::Opened);
    raise(Battle, Report::Lost);
    passSeconds(3);
    EXPECT_EQ(link().opened(Battle).size(), 4u);
    NetworkManager::closeBattleConnect();
    passSeconds(5);
    EXPECT_EQ(link().opened(Battle).size(), 4u);
    EXPECT_EQ(failures.size(), 1u);
}

TEST_F(NetworkManagerTest, HitsLeaveTogetherWithTheThirdFlush) {
    const auto hits = [&] {
        std::vector<std::array<int64_t, 4>> all;
        for (const auto& hit : sent<CG_PLAYER_HIT>())
            all.push_back({hit.attackUserId, hit.hitUserId, hit.id, hit.bulletNumber});
        clearSent();
        return all;
    };
    using Hits = decltype(hits());
    for (int frame = 1; frame <= 3; ++frame) {
        EXPECT_EQ(hits(), Hits{});
        NetworkManager::addHitMessage(2, 1, 10001);
        if (frame == 2) NetworkManager::addHitMessage(3, 1, 10001);
        NetworkManager::update(0);
    }
    EXPECT_EQ(hits(), (Hits{{1, 2, 10001, 3}}));
    for (int i = 0; i < 130; ++i) NetworkManager::addHitMessage(2, 1, 10001);
    for (int i = 0; i < 3; ++i) NetworkManager::sendHit();
    EXPECT_EQ(hits(), (Hits{{1, 3, 10001, 1}, {1, 2, 10001, 127}, {1, 2, 10001, 3}}));

    NetworkManager::addHitMessage(2, 1, 10001);
    for (int i = 0; i < 10; ++i) {
        EXPECT_EQ(NetworkManager::hitMessages().size(), 1u);
        NetworkManager::GuideSendHit();
    }
    EXPECT_TRUE(NetworkManager::hitMessages().empty() && sent().empty());
}

TEST_F(NetworkManagerTest, TheClassicKeepAliveLeavesAHealthyLinkAlone) {
    const auto& delays = heard<REFRESH_DELAY_TCP>();
    const size_t opened = link().opened(Logic).size();
    GameManager::setGameState(GAME_STATE_FIGHT);
    for (int second = 0; second < 240; ++second) {
        const size_t before = sent().size();
        NetworkManager::sendHeartBeat();
        passSeconds(1);
        if (sent().size() == before) continue;
        deliver(GC_HEARTBEAT_TCP{});
        deliver(GC_HEARTBEAT{});
    }
    EXPECT_EQ(sent<CG_HEARTBEAT_TCP>().size(), 8u);
    EXPECT_EQ(sent<CG_HEARTBEAT_UDP>().size(), 80u);
    EXPECT_EQ(delays.back().tcpDelay, 998);
    EXPECT_EQ(link().opened(Logic).size(), opened);
}

TEST_F(NetworkManagerTest, TheClassicKeepAliveTriesFiveTimesAndThenAsksThePlayer) {
    logIn();
    const size_t opened = link().opened(Logic).size();
    link().answerToOpen.reset();
    NetworkManager::sendHeartBeat();
    passSeconds(99);
    EXPECT_FALSE(ReconnectDialog::isShown());
    passSeconds(2);
    EXPECT_TRUE(ReconnectDialog::isShown());
    passSeconds(30);
    EXPECT_EQ(link().opened(Logic).size(), opened + 5);
    EXPECT_TRUE(findOfType<DisconnectDialog>() && !ReconnectDialog::isShown());

    // Another try is of no use once the server has refused the session.
    NetworkManager::sendHeartBeat();
    deliver(GC_RECONNECT{.success = 0});
    EXPECT_TRUE(shown("ConnectionFailedAndCheck"));
    tap("sure");
    EXPECT_NE(findOfType<LoadScene>(), nullptr);
}

TEST_F(NetworkManagerTest, TheClassicReconnectBeginsWithTheLossAndEndsWhenTheLoginIsBack) {
    logIn();
    const auto& returns = heard<GameReConnect>();
    raise(Logic, Report::Lost);
    NetworkManager::sendHeartBeat();
    NetworkManager::updateMessage();
    EXPECT_EQ(sent<CG_RECONNECT>().at(0).token, "the token");
    clearSent();
    deliver(GC_RECONNECT{.success = 1});
    passSeconds(30);
    EXPECT_EQ(sentNames(), (Names{"CG_ASK_BATTLE_KEY"}));
    EXPECT_EQ(returns.size(), 1u);
    EXPECT_FALSE(findOfType<DisconnectDialog>() || ReconnectDialog::isShown());
}

// An open link answers heartbeats, whether or not the session is logged in again.
TEST_F(NetworkManagerTest, AHeartbeatDoesNotEndTheClassicReconnect) {
    logIn();
    NetworkManager::reconnectToTcpSchedule();
    NetworkManager::updateMessage();
    NetworkManager::sendHeartBeat();
    deliver(GC_HEARTBEAT_TCP{});
    passSeconds(4);
    EXPECT_EQ(sent<CG_RECONNECT>().size(), 2u);
}

} // namespace
