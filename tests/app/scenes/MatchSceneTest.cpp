#include "app/scenes/MatchScene.h"

#include "app/manager/GameManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"
#include "engine/physics/Physics.h"
#include "tests/support/ClientTest.h"

namespace {

class MatchSceneTest : public ClientTest {
protected:
    static constexpr int64_t Me = 1001;

    static record::PlayerCombatInfo figure(int64_t userId, int hero, int height = 0) {
        return {.userId = userId,
                .x = 6000,
                .y = 6000,
                .knifeId = 10001,
                .gunId = 10002,
                .speed = 200,
                .height = height,
                .hp = 1000,
                .maxHp = 1000,
                .isAlive = 1,
                .wearingEquipment = 100000 + hero,
                .parachuteId = 6001};
    }

    // On the ground, among others.
    void play(int hero) {
        UserInfo::setUserId(Me);
        GameManager::Battle(
            {.mapId = 1001, .roomId = 5, .sceneState = 2, .gameType = 3, .playerInfo = figure(Me, hero)});
        Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::GameScene));
        ASSERT_TRUE(waitUntil([] { return Director::runningScene()->name() == "GameScene"; }));
        deliver(
            GC_SYN_PLAYER{.curState = 9, .playerInfos = {figure(Me, hero), figure(-1, hero), figure(-2, hero, 700)}});
        deliver(GC_ADD_ITEMS{.item = {{.id = 5019, .key = 9000, .x = 6100, .y = 6000, .number = 1}}});
        wait(1);
    }
};

// Each has players in other clothes.
TEST_F(MatchSceneTest, LaterMatchesTakeNoMoreThanTheSecond) {
    const auto taken = [] {
        return std::tuple(Node::liveCount(), Texture::liveCount(), Physics::bodyCount(), Scheduler::timerCount(),
                          EventManager::listenerCount());
    };
    std::vector<decltype(taken())> afterwards;
    for (int match = 1; match <= 10; ++match) {
        play(match);
        Director::replaceScene(Scene::create());
        GameManager::setGameState(GAME_STATE_MAIN); // as the lobby does
        wait(1);
        afterwards.push_back(taken());
    }
    EXPECT_EQ(afterwards.back(), afterwards[1]);
}

} // namespace
