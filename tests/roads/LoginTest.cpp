#include "app/layer/LoadingSign.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"
#include "game/ClientConfig.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "tests/support/PlayedGame.h"
#include "tests/support/host/FakePhone.h"

namespace {

class LoginRoad : public PlayedGame {
protected:
    void awaitButtons(std::string_view button = "visitor") {
        await(button);
        ASSERT_TRUE(waitUntil([] { return NetworkManager::isConnecting() && !LoadingSign::isShown(); }));
    }

    void tapVisitor() {
        awaitButtons();
        tap("visitor");
    }

    testing::AssertionResult reachesLobby(float seconds = 10) {
        if (waitUntil([this] { return findOfType<GameSceneDeprecated>(); }, seconds))
            return testing::AssertionSuccess();
        return testing::AssertionFailure() << "the screen shows: " << screenTexts();
    }

    void confirmDialog(std::string_view title) {
        await(title, 200);
        wait(1);
        tap("agree");
        frames(3);
        EXPECT_FALSE(shown(title));
    }
};

TEST_F(LoginRoad, TheFirstStartAsksForConsentAndRegistersAndTheSecondFindsTheAccount) {
    const auto becomeReviewBuild = [] { G_ClientConfig::values().Server = "audit"; };
    start();
    becomeReviewBuild();
    confirmDialog("隐私协议和隐私政策");
    tapVisitor();
    tapAt({Director::center().x, 146});
    ASSERT_TRUE(reachesLobby());
    const int64_t userId = UserInfo::getUserId();
    EXPECT_EQ(UserInfo::getUserName(), player()->account.info.nickName);
    EXPECT_EQ(world().players().size(), 1u);

    restart();
    becomeReviewBuild();
    tapVisitor();
    ASSERT_TRUE(reachesLobby());
    EXPECT_EQ(UserInfo::getUserId(), userId);
}

TEST_F(LoginRoad, APhoneLoginIsAutomaticAtTheNextStartUntilThePlayerLogsOut) {
    using Code = Host::PhoneLoginCode;
    FakePhone phone;
    documents().configuration.set("loginMode", "visitor,sdk_jg");
    const auto becomeFullPackage = [] { G_ClientConfig::values().BaseAPK = false; };
    start();
    becomeFullPackage();
    phone.phoneLogin.token(Code::Token, "");
    awaitButtons("phone");
    tap("phone");
    phone.phoneLogin.login(Code::Login, "carrier-token");
    ASSERT_TRUE(reachesLobby());
    const int64_t userId = UserInfo::getUserId();
    wait(1);

    restart();
    becomeFullPackage();
    ASSERT_TRUE(reachesLobby(20));
    EXPECT_EQ(UserInfo::getUserId(), userId);
    ASSERT_TRUE(logged("[JVAuthorization] login"));
    for (const std::string& secret : std::vector<std::string>{"carrier-token", GameInfo::getLocalLoginToken(),
                                                              UserInfo::getUserToken(), GameInfo::getDeviceId()}) {
        EXPECT_FALSE(logged(secret)) << secret;
    }

    GameManager::logout(1);
    frames(1);
    becomeFullPackage();
    awaitButtons("phone");
    wait(3);
    EXPECT_EQ(UserInfo::getUserId(), 0);
    EXPECT_FALSE(shown("visitor"));
}

TEST_F(LoginRoad, EveryRefusalIsShownAndLeadsOn) {
    start();
    switches().refuse("CG_REGISTER", GC_REGISTER_ERR{"InvalidRequest"});
    tapVisitor();
    await("InvalidRequest");

    switches().refuse("CG_REQUEST_LOGIN", GC_SDKLOGIN_FAIL{"1"});
    tapVisitor();
    await("授权失败，请重新登陆");

    switches().refuse("CG_REQUEST_LOGIN", GC_ACCOUNT_ERR{"2026-02-01 08:00"});
    tapVisitor();
    wait(1);
    EXPECT_TRUE(shownPart("2026-02-01 08:00"));
    confirmDialog("账号封停");

    switches().repeat("GC_REQUEST_LOGIN");
    tapVisitor();
    EXPECT_TRUE(reachesLobby());
}

TEST_F(LoginRoad, ALinkLostAtAnyPointOfTheLoginIsMadeGood) {
    for (const char* lost : {"CG_REGISTER", "CG_REQUEST_LOGIN", "GC_REQUEST_LOGIN", "GC_FRIEND_LIST"}) {
        restart();
        switches().lose(lost);
        tapVisitor();
        wait(1);
        world().cut(MessageChannel::Logic);
        ASSERT_TRUE(reachesLobby(30)) << lost;
        EXPECT_FALSE(LoadingSign::isShown()) << lost;
    }
}

TEST_F(LoginRoad, AServerThatStaysAwayEndsInADialogThatCanBeTapped) {
    start();
    awaitButtons();
    switches().silent = true;
    tap("visitor");
    await("ConnectionFailed", 200);
    switches().silent = false;
    confirmDialog("ConnectionFailed");
    logIn();
}

TEST_F(LoginRoad, ALoginElsewhereInMidLoginStopsHere) {
    start();
    switches().delay("GC_FRIEND_LIST", 2);
    tapVisitor();
    wait(1);
    player()->send(GC_OTHER_SIDE_LOGIN{});
    wait(20);
    EXPECT_FALSE(findOfType<GameSceneDeprecated>());
    confirmDialog("LoginInAnotherDevice");
    logIn();
}

TEST_F(LoginRoad, AHundredLoginsLeaveNothingBehind) {
    const auto logInAndOut = [&] {
        tapVisitor();
        EXPECT_TRUE(reachesLobby());
        frames(5);
        GameManager::logout(1);
        frames(2);
        awaitButtons();
        frames(2);
        return std::tuple(EventManager::listenerCount(), Scheduler::timerCount(), Node::liveCount(),
                          Texture::liveCount());
    };
    start();
    logInAndOut();
    const auto before = logInAndOut();
    for (int i = 0; i < 97 && !HasFailure(); ++i) logInAndOut();
    EXPECT_EQ(logInAndOut(), before);
}

} // namespace
