#include "app/scenes/BaseScene.h"

#include "app/events/LobbyEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/layer/BaseLayer.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/scenes/LoadScene.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Platform.h"
#include "game/Enums.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/RewardDialog.h"
#include "tests/support/ClientTest.h"

namespace {
using BaseSceneTest = ClientTest;

TEST_F(BaseSceneTest, TwoBackKeysWithinASecondAskBeforeLeaving) {
    Platform::pretend(Platform::Kind::Android);
    startApp();
    Director::replaceScene(std::make_shared<BaseScene>());
    frames();
    press(Key::Back);
    wait(1.1f);
    press(Key::Back);
    EXPECT_FALSE(shown("ExitGameDialog"));
    press(Key::Back);
    EXPECT_TRUE(shown("ExitGameDialog"));
    EXPECT_FALSE(Director::hasEnded());
    tap("sure");
    EXPECT_TRUE(Director::hasEnded());
}

TEST_F(BaseSceneTest, PumpsUntilItIsAskedForTheLobby) {
    Director::replaceScene(std::make_shared<BaseScene>(GAME_STATE_FIGHT));
    const auto& offers = heard<GC_GET_FIRSTBLOOD_INFO>();
    link().deliver(GC_GET_FIRSTBLOOD_INFO{});
    frames(3);
    EXPECT_EQ(offers.size(), 1u);
    EXPECT_EQ(GameManager::getFrame(), 3);
    EXPECT_EQ(GameManager::getHeartMode(), HeartMode::udp);
    EventManager::dispatchEvent(REPLACE_TO_MAINSCENE{});
    frames();
    EXPECT_NE(findOfType<LoadGameScene>(), nullptr);
}

TEST_F(BaseSceneTest, ALayerUpdatesAndListensOnlyOnStage) {
    struct CountingLayer : BaseLayer {
        void onEnterTransitionFinish() override {
            BaseLayer::onEnterTransitionFinish();
            pushEventListener<CHANGE_GEM>([this] { ++events; });
        }
        void update(float) override { ++updates; }
        int events = 0;
        int updates = 0;
    };
    const auto layer = std::make_shared<CountingLayer>();
    for (const int round : {1, 2}) {
        show(layer);
        frames(2);
        EventManager::dispatchEvent(CHANGE_GEM{});
        layer->detach();
        frames(2);
        EventManager::dispatchEvent(CHANGE_GEM{});
        EXPECT_EQ(layer->events, round);
        EXPECT_EQ(layer->updates, 2 * round);
    }
}

TEST_F(BaseSceneTest, WhatStandsHigherOnAMapIsDrawnBehind) {
    for (const auto& [y, z] : {std::pair{0.f, 1000}, {15.9f, 1000}, {16.f, 999}, {-1.f, 1001}}) {
        EXPECT_EQ(GameManager::getZorder(y), z) << y;
    }
}

class LoadGameSceneTest : public ClientTest {
protected:
    LoadGameSceneTest() {
        UserInfo::setUserId(42);
        Director::replaceScene(LoadGameScene::create());
        frames();
        deliver(GC_ACCEPT_FRIEND_INFO{.leaderId = 42});
        deliver(GC_GET_FIRSTEXCHANGE_INFO{.showtime = "160", .servertime = "100"});
        deliver(GC_GET_FIRSTBLOOD_INFO{.isexchange = 2});
        deliver(playerInLobby(7));
    }

    static GC_ADD_PLAYER_SCENE playerInLobby(int64_t userId) { return {.players = {{.userId = userId}}}; }
};

TEST_F(LoadGameSceneTest, LeadsToTheLobbyOnceTheOwnPlayerIsThere) {
    EXPECT_EQ(sentNames(),
              (Names{"CG_HEARTBEAT_TCP", "CG_TEAM_STATE", "CG_SCENE_MOVE", "CG_GET_FIRSTEXCHANGE_INFO",
                     "CG_GET_FIRSTBLOOD_INFO", "CG_GET_PLAYER_INFO", "CG_TEAM_STATE", "CG_GET_USER_PACKAGE",
                     "CG_GET_ROLE_LIST", "CG_GET_USER_WEAPONS", "CG_CUPS_INFO", "CG_GET_USER_INFO"}));
    EXPECT_EQ(sent<CG_GET_FIRSTEXCHANGE_INFO>().at(0).userId, 42);
    wait(29);
    picture("loading_lobby");
    EXPECT_TRUE(shown("WaitingForServer"));
    deliver(playerInLobby(42));
    wait(0.25f);
    EXPECT_NE(findOfType<GameSceneDeprecated>(), nullptr);
    EXPECT_EQ(GameInfo::getFirstPayOne(), 2);
}

TEST_F(LoadGameSceneTest, WhatIsWonOnTheWayIsShownInTheLobby) {
    showRewards({{.itemType = ItemType::GOLD, .count = 5}});
    EXPECT_EQ(Popup::Count(), 0);
    deliver(playerInLobby(42));
    wait(1);
    EXPECT_NE(findOfType<GameSceneDeprecated>(), nullptr);
    EXPECT_EQ(Popup::Count(), 1);
}

TEST_F(LoadGameSceneTest, AMissingReplyIsAskedForAgainAndThenSaid) {
    for (float waited = 0; waited < 30.3f; waited += 3) {
        deliver(GC_HEARTBEAT_TCP{});
        wait(3);
    }
    EXPECT_EQ(sent<CG_SCENE_MOVE>().size(), 4u);
    EXPECT_TRUE(shown("UnableToLoginTips"));
    tap("sure");
    EXPECT_NE(findOfType<LoadScene>(), nullptr);
}

TEST_F(LoadGameSceneTest, ALostSessionIsToldOnce) {
    UserInfo::setTempUserToken("token");
    UserInfo::updateUserToken();
    raise(MessageChannel::Logic, LinkReport::Kind::Lost);
    deliver(GC_HEARTBEAT_TCP{});
    deliver(GC_RECONNECT{.success = 0});
    wait(35);
    EXPECT_TRUE(shown("agree"));
    EXPECT_FALSE(shown("sure"));
}

TEST_F(LoadGameSceneTest, ALinkThatIsCutOnTheWayHomeIsMendedAndTheLobbyComes) {
    UserInfo::setTempUserToken("token");
    UserInfo::updateUserToken();
    link().answerToOpen.reset();
    raise(MessageChannel::Logic, LinkReport::Kind::Lost);
    wait(60);
    clearSent();
    raise(MessageChannel::Logic, LinkReport::Kind::Opened);
    deliver(GC_HEARTBEAT_TCP{});
    EXPECT_EQ(sentNames(), (Names{"CG_HEARTBEAT_TCP", "CG_RECONNECT"}));
    deliver(GC_RECONNECT{.success = 1});
    EXPECT_EQ(sent<CG_SCENE_MOVE>().size(), 1u);
    deliver(playerInLobby(42));
    wait(0.25f);
    EXPECT_NE(findOfType<GameSceneDeprecated>(), nullptr);
}
} // namespace
