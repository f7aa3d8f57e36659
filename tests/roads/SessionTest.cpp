#include "app/events/LinkEvents.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/FriendRecords.h"
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/scenes/GameScene.h"
#include "app/scenes/LoadScene.h"
#include "app/scenes/MainScene.h"
#include "app/utility/GameInfo.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "server/Bot.h"
#include "server/rules/Matches.h"
#include "tests/support/PlayedGame.h"

namespace {

using SessionTest = PlayedGame;

TEST_F(SessionTest, TheLoginsTokenBringsALostLinkBackAndEndsWithTheLogout) {
    start();
    logIn();
    const std::string token = UserInfo::getUserToken();
    ASSERT_FALSE(token.empty());

    world().cut(MessageChannel::Logic, player());
    ASSERT_TRUE(waitUntil([this] { return logged("[HeartBeatSystem]tcp reconnected"); }, 30)) << screenTexts();
    EXPECT_NE(player(), nullptr);
    EXPECT_FALSE(shown("UnableToLoginTips"));

    GameManager::logout(1);
    EXPECT_EQ(UserInfo::getUserToken(), "");
    await("visitor");
    logIn();
    EXPECT_NE(UserInfo::getUserToken(), "");
    EXPECT_NE(UserInfo::getUserToken(), token);
    EXPECT_FALSE(logged(token));
}

// The server has long ended the session.
TEST_F(SessionTest, WhoComesBackAfterALongSleepFindsTheVillageAgain) {
    start();
    logIn();
    const std::string token = UserInfo::getUserToken();
    for (int minute = 0; minute < 60; ++minute) {
        Clock::advance(60);
        _game.settle();
    }
    ASSERT_EQ(player(), nullptr);
    await("UnableToLoginTips", 30);
    wait(1);
    tap("agree");
    EXPECT_TRUE(waitUntil([&] { return player() && findOfType<GameSceneDeprecated>(); }, 30)) << screenTexts();
    EXPECT_NE(UserInfo::getUserToken(), token);
}

// Not every server tells the first device that another one has logged in.
TEST_F(SessionTest, ADeviceInThePocketLeavesTheAccountToTheOneInHand) {
    start();
    logIn();
    server::Caller inHand(gameServer().newTransport(), gameServer().logicAddress());
    const auto playOn = [&](int seconds) {
        for (int i = 0; i < 2 * seconds; ++i) {
            inHand.work();
            wait(0.5f);
        }
    };
    switches().lose(GC_OTHER_SIDE_LOGIN::Name);
    inHand.logIn(GameInfo::getDeviceId());
    playOn(2);
    ASSERT_NE(inHand.userId(), 0);

    switches().silent = true;
    playOn(12);
    switches().silent = false;
    playOn(60);
    EXPECT_TRUE(shown("UnableToLoginTips")) << screenTexts();
    EXPECT_EQ(player()->token, inHand.token());
    tap("agree");
    EXPECT_TRUE(waitUntil([&] { return player() && player()->token == UserInfo::getUserToken(); }, 30))
        << screenTexts();
    playOn(1);
    EXPECT_EQ(inHand.heard<GC_OTHER_SIDE_LOGIN>().size(), 1u);
}

TEST_F(SessionTest, TheOlderLobbyAndItsMatchMendALostLinkAtOnceAndCanAskAgain) {
    constexpr int SoloBattle = 3;
    start();
    logIn();
    classic::MainScene::Open();
    wait(1);
    int answers = 0;
    Connections listeners;
    listeners += EventManager::addEventListener<GameReConnect>([] { SendCG_FRIEND_LIST(); });
    listeners += EventManager::addEventListener<GC_FRIEND_LIST>([&] { ++answers; });
    const auto cut = [&] {
        answers = 0;
        world().cut(MessageChannel::Logic, player());
        EXPECT_TRUE(waitUntil([&] { return answers == 1; }, 2)) << screenTexts();
    };
    cut();
    SendCG_MATCH_MAKING({.matchMode = SoloBattle});
    ASSERT_TRUE(waitUntil([this] { return findOfType<classic::GameScene>(); }, 20));
    wait(1);
    cut();
}

TEST_F(SessionTest, NothingOfAPlayerWhoHasLoggedOutReachesTheNext) {
    start();
    logIn();
    server::Player& first = *player();
    server::Caller& june = gameServer().addBot({.name = "June", .device = "friend-"}).caller();
    server::Caller& wren = gameServer().addBot({.name = "Wren", .device = "friend-"}).caller();
    ASSERT_TRUE(waitUntil([&] { return june.userId() != 0 && wren.userId() != 0; }));
    for (server::Caller* friendly : {&june, &wren}) friendly->send(CG_ADD_FRIEND{first.id()});
    june.send(CG_INVITE_PLAYER_MATCH{first.id(), server::PairDungeon});
    await("agree");
    wait(1);
    tap("agree");
    await("partner");
    SendCG_ADD_FRIEND_AGREE({june.userId()});
    wait(1);
    EXPECT_EQ(GameInfo::getLocalAddFriendsData().data.size(), 1u);

    // The start-up waits long for its first document.
    documents().delayNext("/config", 5);
    GameManager::logout(1);
    wait(1);
    EXPECT_EQ(first.logic, 0);
    june.send(CG_MAINMENU_CHAT_MESSAGE{1, first.id(), "See you at the portal"});
    june.send(CG_MATCH_MAKING{server::PairDungeon});
    wait(3);
    EXPECT_TRUE(findOfType<LoadScene>());

    await("visitor");
    GameInfo::setDeviceId("another device");
    logIn();
    wait(2);
    ASSERT_NE(UserInfo::getUserId(), first.id());
    EXPECT_TRUE(shown("logOut")) << screenTexts();
    EXPECT_FALSE(shown("partner") || ChatDataManage::isUnread());
    EXPECT_TRUE(GameInfo::getLocalAddFriendsData().data.empty());

    GameManager::logout(1);
    await("visitor");
    GameInfo::setDeviceId(first.account.deviceId);
    logIn();
    EXPECT_TRUE(waitUntil([] { return ChatDataManage::isUnread(); })) << "the line waited for its reader";
}

} // namespace
