#include "app/events/BattleEvents.h"
#include "app/events/LinkEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/TitleDataManager.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"
#include "engine/physics/Physics.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleSingleM.h"
#include "game/esc/EntityManager.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/scenes/BattleRoyaleGameScene.h"
#include "game/scenes/GameScene.h"
#include "game/scenes/MatchEntry.h"
#include "game/ui/ViewRoute.h"
#include "game/utility/SceneRoots.h"
#include "tests/game/dungeon/DungeonTest.h"
#include "tests/support/MatchTest.h"
#include "varogame/MVC.h"

class MatchScenesTest : public DungeonTest {
protected:
    void enterBattle() {
        start.gameType = G_GameDefined::GameTypes::S_Sports;
        ASSERT_TRUE(MatchEntry::Enter(start));
        frames(2);
        ASSERT_TRUE(BattleGameModule::Current());
    }
    // Roots, queue and listeners are gone.
    void expectReleased() {
        EXPECT_FALSE(GameObject::Current());
        EXPECT_FALSE(MVC::HasQueue(G_GameDefined::MsgHead::Controller));
        EXPECT_EQ(EntityManager::EntityCount(), 0u);
        clearSent();
        deliver(GC_TELL_ME_YOUR_KEY{});
        wait(3);
        for (const std::string& name : sentNames()) EXPECT_EQ(name, "CG_HEARTBEAT_TCP"); // belongs to the way home
    }

    static Node* frontLayer() { return G_GameDefined::slots().PrefabActionRoot->children().back().get(); }
};

TEST_F(MatchScenesTest, ADungeonThatIsLeftInMidFightLeavesNothingBehind) {
    GuideLayerViewData::getInstance().setNeedGuide(true);
    GuideLayerViewData::getInstance().setGuideStep(GuideLayerViewData::ViewStepID::AdventureStep1);
    enter();
    spawn({monster(-1)});
    EXPECT_EQ(NetworkManager::UdpKey(), "key");
    EXPECT_EQ(frontLayer(), G_GameDefined::slots().PrefabRoot.get());
    EXPECT_NE(GuideLayerViewData::getInstance().getGuideStep(), GuideLayerViewData::ViewStepID::AdventureStep1);
    EXPECT_TRUE(TitleDataManager::getInstance().isMainFromAdventure());

    Director::replaceScene(Scene::create());
    frames(2);
    clearSent();
    deliver(GC_TELL_ME_YOUR_KEY{});
    deliver(result());
    wait(5);
    EXPECT_EQ(sentNames(), Names());
    EXPECT_FALSE(GameObject::Current());
    EXPECT_FALSE(MVC::HasQueue(G_GameDefined::MsgHead::Controller));
    EXPECT_EQ(EntityManager::EntityCount(), 0u);
    EXPECT_EQ(loggedErrors(), Names());
}

TEST_F(MatchScenesTest, AToastLeavesTheHeroInSight) {
    enter();
    Toast::show("Tips");
    frames(2);
    EXPECT_GT(find(Toast::NodeName)->position().y, Director::center().y + 100);
}

TEST_F(MatchScenesTest, WhatTheServerSaysWhileABattleLoadsHoldsAfterwards) {
    using G_GameDefined::BattleState;
    const auto infoOf = [](int64_t userId) {
        return record::PvpPlayerCombatInfo{
            {.userId = userId, .x = 1500, .y = 1000, .hp = 1000, .maxHp = 1000, .heroId = 1}};
    };
    start.sceneState = BattleGameDefined::SceneTypes::Waiting;
    enterBattle();
    EXPECT_TRUE(isIn("BattleLoadView"));
    deliver(GC_SYN_PVP_PLAYER{.curState = 2, .playerInfos = {infoOf(Me), infoOf(Partner)}});
    deliver(GC_START_BATTLE{
        .curPointX = 200, .curPointY = 4000, .targetPointX = 7800, .targetPointY = 4000, .planeSpeed = 500});
    ASSERT_TRUE(waitUntil([] { return isIn("BattleGameStartView"); }));
    const BattleGameModule& battle = *BattleGameModule::Current();
    EXPECT_TRUE(battle.HasFlowState(BattleState::Fly) && !battle.HasFlowState(BattleState::Down));
    EXPECT_EQ(battle.SyncData().playerState, 2);
    EXPECT_GT(battle.Single().AirplaneData()->curPointX, 400);
    // A player from the waiting area is in the airplane now.
    EXPECT_FALSE(battle.HasBrawler(Partner));
    EXPECT_EQ(standIns(), Names());
    EXPECT_EQ(loggedErrors(), Names());
}

TEST_F(MatchScenesTest, ABattleWhoseLinkIsLostInAnUpdateEndsAfterItAndHearsNothingMore) {
    enterBattle();
    EXPECT_EQ(frontLayer(), G_GameDefined::slots().AirRoot.get());
    const auto& heartbeats = heard<GC_HEARTBEAT_TCP>();
    link().deliver(GC_HEARTBEAT_TCP{});
    auto prefab = std::make_shared<TestPrefab>();
    prefab->AddComponent<component::Prefab>();
    prefab->onUpdate = [](float, float) {
        EventManager::dispatchEvent(BattleOutLine{});
        EXPECT_TRUE(GameObject::Current());
    };
    G_Utility::AddPrefabToRoot(std::move(prefab));
    frames(2);
    EXPECT_TRUE(heartbeats.empty());
    expectReleased();
    tap("agree");
    EXPECT_EQ(scene().name(), "LoadScene");
}

TEST_F(MatchScenesTest, ABattleIsReleasedOnceWhicheverWayItIsLeft) {
    enterBattle();
    BattleGameModule::Current()->SendLeaveRoom();
    frames(2);
    EXPECT_EQ(scene().name(), "LoadGameScene");
    EXPECT_EQ(sent<CG_LEAVE_ROOM>().size(), 1u);
    expectReleased();

    enterBattle();
    Director::replaceScene(Scene::create());
    frames(2);
    expectReleased();
    EXPECT_EQ(loggedErrors(), Names());
}

// Each has players under other parachutes and other bullets in the air.
TEST_F(MatchScenesTest, LaterBattlesTakeNoMoreThanTheSecond) {
    const auto taken = [] {
        return std::tuple(Node::liveCount(), Texture::liveCount(), EntityManager::EntityCount(), Physics::bodyCount(),
                          Scheduler::timerCount(), EventManager::listenerCount());
    };
    start.sceneState = BattleGameDefined::SceneTypes::Fighting;
    std::vector<decltype(taken())> afterwards;
    for (int battle = 1; battle <= 4; ++battle) {
        enterBattle();
        record::PvpPlayerCombatInfo own{
            {.userId = Me, .x = 4000, .y = 4000, .hp = 1000, .maxHp = 1000, .heroId = battle}};
        record::PvpPlayerCombatInfo enemy = own;
        enemy.playerCombatInfo.userId = -battle;
        enemy.playerCombatInfo.height = 900;
        enemy.playerCombatInfo.parachuteId = 6001 + battle;
        deliver(GC_SYN_PVP_PLAYER{.curState = 2, .playerInfos = {own, enemy}});
        ASSERT_TRUE(waitUntil([] { return isIn("BattleGameStartView"); }));
        scene().addChild(GameObject::Current()->GetFlyBullet(99 + battle))->Play();
        wait(1);
        Director::replaceScene(Scene::create());
        wait(1);
        afterwards.push_back(taken());
    }
    EXPECT_EQ(afterwards[2], afterwards[1]);
    EXPECT_EQ(afterwards[3], afterwards[1]);
}

TEST_F(MatchScenesTest, TheDevelopersSceneAsksForALoginAndOutlinesBodies) {
    Director::replaceScene(GameScene::Create());
    EXPECT_TRUE(waitUntil([] { return isIn("LoginView"); }));
    ViewRoute::current().GoTo("Game");
    const auto wall = WallBody::Create({100, 100});
    wall->setPosition({300, 300});
    G_Utility::AddBodyToRoot(wall);
    frames(2);
    EXPECT_EQ(colorAt({250, 300}), Colors::Blue);
    Director::replaceScene(Scene::create());
    frames(2);
    EXPECT_TRUE(GameModule::Current());
    EXPECT_FALSE(MVC::HasQueue(G_GameDefined::MsgHead::Common));
}
