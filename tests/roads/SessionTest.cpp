#include "app/manager/GameManager.h"
#include "app/utility/UserInfo.h"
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

} // namespace
