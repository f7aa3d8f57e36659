#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/scenes/GameScene.h"
#include "app/scenes/MainScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "game/scenes/GameSceneDeprecated.h"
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

// The server has long ended the session; nobody has to tap anything.
TEST_F(SessionTest, WhoComesBackAfterALongSleepFindsTheVillageAgain) {
    start();
    logIn();
    const std::string token = UserInfo::getUserToken();
    for (int minute = 0; minute < 60; ++minute) {
        Clock::advance(60);
        _game.settle();
    }
    ASSERT_EQ(player(), nullptr);
    EXPECT_TRUE(waitUntil([&] { return player() && findOfType<GameSceneDeprecated>(); }, 30)) << screenTexts();
    EXPECT_NE(UserInfo::getUserToken(), token);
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

} // namespace
