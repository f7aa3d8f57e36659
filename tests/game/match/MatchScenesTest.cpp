#include "app/events/BattleEvents.h"
#include "app/events/LinkEvents.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "game/BattleRoyaleGameScene.h"
#include "game/GameScene.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/EntityManager.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/prefab/body/Bodies.h"
#include "game/ui/ViewRoute.h"
#include "game/utility/SceneRoots.h"
#include "tests/game/match/DungeonTest.h"
#include "varogame/MVC.h"

namespace {
struct TestBattle : BattleGameModule {
    void Start(const GC_SWITCH_TO_BATTLE_GROUND& data) override { calls.push_back("Start " + data.battleKey); }
    void OnExit() override { calls.emplace_back("OnExit"); }
    void OnUpdate(float) override {
        if (!losesLink) return;
        EventManager::dispatchEvent(BattleOutLine{});
        calls.emplace_back("update ends");
    }
    int Type() const override { return G_GameDefined::GameTypes::S_Sports; }
    bool HasBrawler(int64_t) const override { return false; }
    CG_BATTLE_STATE SyncData() const override { return {}; }
    std::shared_ptr<BulletAnim> GetFlyBullet(int) override { return nullptr; }
    std::shared_ptr<BulletAnim> GetExposionBullet(int) override { return nullptr; }

    std::vector<std::string> calls;
    bool losesLink = false;
};
} // namespace

class MatchScenesTest : public DungeonTest {
protected:
    void enterBattle() {
        const auto next = BattleRoyaleGameScene::Create([this] { return battle; });
        next->OnReceiveBattle(start);
        Director::replaceScene(next);
        frames(2);
    }

    static Node* frontLayer() { return G_GameDefined::slots().PrefabActionRoot->children().back().get(); }

    std::shared_ptr<TestBattle> battle = std::make_shared<TestBattle>();
};

TEST_F(MatchScenesTest, ADungeonThatIsLeftInMidFightLeavesNothingBehind) {
    GuideLayerViewData::getInstance().setNeedGuide(true);
    GuideLayerViewData::getInstance().setGuideStep(GuideLayerViewData::ViewStepID::AdventureStep1);
    enter();
    spawn({monster(-1)});
    EXPECT_EQ(NetworkManager::UdpKey(), "key");
    EXPECT_EQ(frontLayer(), G_GameDefined::slots().PrefabRoot.get());
    EXPECT_NE(GuideLayerViewData::getInstance().getGuideStep(), GuideLayerViewData::ViewStepID::AdventureStep1);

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

TEST_F(MatchScenesTest, ABattleWhoseLinkIsLostEndsAfterItsUpdateAndHearsNothingMore) {
    enterBattle();
    EXPECT_EQ(frontLayer(), G_GameDefined::slots().AirRoot.get());
    const auto& heartbeats = heard<GC_HEARTBEAT_TCP>();
    link().deliver(GC_HEARTBEAT_TCP{});
    battle->losesLink = true;
    wait(1);
    EXPECT_EQ(battle->calls, (Names{"Start key", "update ends", "OnExit"}));
    EXPECT_TRUE(heartbeats.empty());
    EXPECT_FALSE(GameObject::Current());

    tap("agree");
    EXPECT_EQ(scene().name(), "LoadScene");
    EXPECT_EQ(battle->calls.size(), 3u);
}

TEST_F(MatchScenesTest, ABattleIsReleasedOnceWhicheverWayItIsLeft) {
    enterBattle();
    EventManager::dispatchEvent(BattleGameExit{});
    frames(2);
    EXPECT_EQ(scene().name(), "LoadGameScene");
    EXPECT_EQ(std::exchange(battle->calls, {}), (Names{"Start key", "OnExit"}));

    enterBattle();
    Director::replaceScene(Scene::create());
    frames(2);
    EXPECT_EQ(battle->calls, (Names{"Start key", "OnExit"}));
    EXPECT_FALSE(MVC::HasQueue(G_GameDefined::MsgHead::Controller));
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
