#include "app/scenes/MatchScene.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"
#include "engine/physics/Physics.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

class MatchSceneTest : public ClassicMatchTest {
protected:
    static record::PlayerCombatInfo dressed(int64_t userId, int hero, int height = 0) {
        record::PlayerCombatInfo info = player(userId, Middle, height);
        info.wearingEquipment = 100000 + hero;
        info.parachuteId = 6001;
        return info;
    }

    // On the ground, among others.
    void play(int hero) {
        GameManager::Battle(
            {.mapId = 1001, .roomId = 5, .sceneState = 2, .gameType = 3, .playerInfo = dressed(Me, hero)});
        Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::GameScene));
        ASSERT_TRUE(waitUntil([] { return Director::runningScene()->name() == "GameScene"; }));
        deliver(GC_SYN_PLAYER{.curState = 9,
                              .playerInfos = {dressed(Me, hero), dressed(-1, hero), dressed(-2, hero, 700)}});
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
