#include "app/events/LobbyEvents.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/ClientConfig.h"
#include "game/ControllerMessages.h"
#include "game/esc/FollowCamera.h"
#include "game/esc/system/DynamicSystemDeprecated.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/prefab/body_d/OlderBodies.h"
#include "game/prefab/map/MainMapPrefab.h"
#include "game/prefab/map/dynamic/MainPortalPrefab.h"
#include "game/prefab/map/dynamic/SignPrefab.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/prefab/map/trigger/MapTriggerPrefab.h"
#include "game/tables/GameData.h"
#include "game/ui/InfoView.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/level/LevelViewModule.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/SceneRoots.h"
#include "tests/game/hub/HubTest.h"

namespace {

using namespace G_GameDefined::TriggerTypes;

class HubMapTest : public HubTest {
protected:
    HubMapTest() {
        enterLobby();
        _posts += controller::receive<controller::TrggerIn>([this](auto& in) { note("in ", in); });
        _posts += controller::receive<controller::TrggerOut>([this](auto& out) { note("out ", out); });
    }

    Skeleton& sign(int type) const {
        for (Node* node : nodes()) {
            const auto* found = dynamic_cast<SignPrefab*>(node);
            if (found && found->Data().type == type) return dynamic_cast<Skeleton&>(*node->children().front());
        }
        throw std::logic_error("no such sign");
    }
    static bool listsDungeons() { return ViewRoute::current().IsActive("LevelLayer"); }

    Names posted;

private:
    void note(const std::string& way, const auto& message) {
        posted.push_back(way + (message.name.empty() ? std::to_string(message.type) : message.name));
    }

    Connections _posts;
};

TEST_F(HubMapTest, EveryBuildingIsReachedFromTheEntranceAndOpens) {
    for (const int type : {Skin, Rank, Equip, Battlecampsite, Sports, Dungeon}) {
        SCOPED_TRACE(type);
        standAt(Entrance);
        wait(3);
        posted.clear();
        tap("sign" + std::to_string(type));
        ASSERT_TRUE(waitUntil([&] { return !posted.empty(); }, 3));
        wait(0.5f);
        EXPECT_EQ(posted, Names{"in " + std::to_string(type)});
        if (type >= Sports) continue;
        deliver(GC_GET_RANK_OPEN_LIST{}); // which the ranking waits for
        EXPECT_TRUE(shown("back") || shown("close"));
        ViewRoute::current().GoTo("MainViewDeprecated");
    }
    EXPECT_TRUE(listsDungeons());
}

TEST_F(HubMapTest, WhoStillStandsInAPortalEntersAgainWithATapOrATask) {
    stepInto(Sports);
    wait(1);
    tap("sign" + std::to_string(Sports));
    wait(1);
    EXPECT_EQ(sent<CG_MATCH_MAKING>().size(), 2u);

    stepInto(Dungeon);
    for (const bool isTask : {false, true}) {
        wait(1);
        EXPECT_TRUE(listsDungeons());
        ViewRoute::current().Cancel("LevelLayer");
        wait(1);
        EXPECT_FALSE(listsDungeons());
        isTask ? EventManager::dispatchEvent(MainMapGoto{Dungeon}) : tap("sign" + std::to_string(Dungeon));
    }
    wait(1);
    EXPECT_TRUE(listsDungeons());
}

TEST_F(HubMapTest, WhoIsOnTheWayToABuildingPassesThePortalsAndTheTableBy) {
    for (const auto& [from, to, screen] :
         {std::tuple{Equip, Skin, "SkinLayer"}, {Skin, Equip, "EquipmentMainView"}, {Equip, Rank, "RankLayer"}}) {
        stepInto(from);
        posted.clear();
        tap("sign" + std::to_string(to));
        ASSERT_TRUE(waitUntil([&] { return ViewRoute::current().IsActive(screen); }, 5)) << screen;
        EXPECT_EQ(posted, (Names{"out " + std::to_string(from), "in " + std::to_string(to)}));
        ViewRoute::current().GoTo("MainViewDeprecated");
    }
}

TEST_F(HubMapTest, WhoSteersWithAThumbOnAPortalIsNotSentThere) {
    wait(3);
    const Node& portal = *find("sign" + std::to_string(Dungeon));
    const Vec2 thumb = portal.toWorld(portal.size().center());
    drag(thumb, thumb + Vec2{30, 0});
    wait(3);
    EXPECT_EQ(posted, Names{});
}

TEST_F(HubMapTest, ASignStirsWhileThePlayerIsThereAndBlinksApartFromThat) {
    MainViewModule::get().SetRedTips(Skin, true);
    enterLobby();
    stepInto(Skin);
    EXPECT_EQ(sign(Skin).currentAnimation(), "selected_1");
    standAt(Entrance);
    wait(0.5f);
    EXPECT_EQ(sign(Skin).currentAnimation(), "selected_2");
    wait(0.7f);
    EXPECT_EQ(sign(Skin).currentAnimation(), "normal");
    EXPECT_EQ(sign(Skin).currentAnimation(1), "dengpai");

    stepInto(Equip);
    wait(2);
    EXPECT_EQ(sign(Equip).currentAnimation(), "selected");
    EXPECT_EQ(posted, (Names{"in 3", "out 3", "in 6"}));

    for (const int type : {Skin, Dungeon, 99}) MainViewModule::get().CloseRedTips(type);
    EXPECT_EQ(sign(Skin).currentAnimation(1), "");
}

TEST_F(HubMapTest, APortalActsOnceAndOnlyIfThePlayerStays) {
    stepInto(Sports);
    tap("logOut");
    EXPECT_TRUE(toasted("正在传送中..."));
    standAt(Entrance);
    wait(1);
    EXPECT_TRUE(sent<CG_MATCH_MAKING>().empty());
    EXPECT_FALSE(shown("LogOutQuestion"));

    stepInto(Sports);
    wait(2);
    ASSERT_EQ(sent<CG_MATCH_MAKING>().size(), 1u);
    EXPECT_EQ(sent<CG_MATCH_MAKING>()[0].matchMode, 3);
    EXPECT_EQ(sent<CG_MATCH_MAKING>()[0].matchPartner, 1);

    standAt(Entrance);
    deliver(teamWithHazel());
    stepInto(Sports);
    wait(2);
    EXPECT_EQ(sent<CG_MATCH_MAKING>().size(), 1u);
    ASSERT_EQ(sent<CG_CHANGE_MATCH_MODLE>().size(), 1u);
    EXPECT_EQ(sent<CG_CHANGE_MATCH_MODLE>()[0].matchMode, 4);
    EXPECT_EQ(G_GameDefined::slots().GameType, 4);
}

TEST_F(HubMapTest, WhoWaitsInTheBattlePortalNeedntStepOutWhenThePartnerComes) {
    deliver(teamWithHazel());
    stepInto(Sports);
    wait(1);
    const auto tellState = [this](int state) { deliver(GC_PARTNER_STATE_CHANGE{Hazel, state}); };
    tellState(3);
    EXPECT_EQ(sent<CG_CHANGE_MATCH_MODLE>().size(), 1u) << "nothing was refused";
    for (int refusals = 1; refusals <= 2; ++refusals) {
        deliver(GC_MATCH_OVER_TIME{"PlayerInMatch"});
        tellState(1);
        EXPECT_EQ(sent<CG_CHANGE_MATCH_MODLE>().size(), refusals);
        tellState(3);
        tellState(3);
        EXPECT_EQ(sent<CG_CHANGE_MATCH_MODLE>().size(), refusals + 1);
    }
    deliver(GC_MATCH_OVER_TIME{"PlayerInMatch"});
    standAt(Entrance);
    tellState(3);
    EXPECT_EQ(sent<CG_CHANGE_MATCH_MODLE>().size(), 3u);
}

TEST_F(HubMapTest, TheBattlePortalsLockFollowsTheModeAndStaysInTheStoreReview) {
    EXPECT_FALSE(shown("#main_lock.png"));
    EventManager::dispatchEvent(BATTLE_OPEN_CHECK{false});
    EXPECT_TRUE(shown("#main_lock.png"));

    G_ClientConfig::values().Server = "audit";
    enterLobby();
    EventManager::dispatchEvent(BATTLE_OPEN_CHECK{true});
    stepInto(Sports);
    wait(1);
    EXPECT_TRUE(shown("#main_lock.png"));
    EXPECT_TRUE(sent<CG_MATCH_MAKING>().empty());
}

TEST_F(HubMapTest, TheStepGuideOpensTheDungeonPortalOnlyAtItsAdventureSteps) {
    using Step = GuideLayerViewData::ViewStepID;
    GuideLayerViewData::getInstance().setNeedGuide(true);
    for (const int step : {Step::CampsiteStep1, Step::AdventureStep1, Step::AdventureStep2}) {
        GuideLayerViewData::getInstance().setGuideStep(step);
        stepInto(Dungeon);
        wait(0.5f);
        EXPECT_EQ(listsDungeons(), step != Step::CampsiteStep1) << step;
        ViewRoute::current().Cancel("LevelLayer");
        standAt(Entrance);
    }
}

TEST_F(HubMapTest, TheDungeonListOpensWhateverItsTableLacks) {
    auto& table = const_cast<std::map<int, RaidsData>&>(G_Utility::MapRaidsData());
    const auto open = [&] {
        standAt(Entrance);
        stepInto(Dungeon);
        wait(0.5f);
        EXPECT_TRUE(listsDungeons());
        const bool isEmpty = shown("empty");
        ViewRoute::current().Cancel("LevelLayer");
        return !isEmpty;
    };
    table.erase(LevelViewModule::Tutorial); // where a newcomer begins
    EXPECT_TRUE(open());
    table.clear();
    EXPECT_FALSE(open());
}

TEST_F(HubMapTest, APortalOfTwoAreasIsEnteredAndLeftOnce) {
    G_Utility::AddPrefabToRoot(
        MainPortalPrefab::Create({.type = Dungeon, .bodys = {{800, 520, 150, 60}, {900, 520, 150, 60}}}));
    for (const float x : {820.f, 925.f, 1030.f}) standAt({x, 530});
    EXPECT_EQ(posted, Names{"in 12"});
    standAt(Entrance);
    EXPECT_EQ(posted, (Names{"in 12", "out 12"}));
}

TEST_F(HubMapTest, TheTableSearchesOnlyForAPlayerWhoIsAlone) {
    const auto sitDown = [this] {
        stepInto(MapTrigger::AutoTeam);
        wait(1.1f);
    };
    sitDown();
    EXPECT_EQ(sent<CG_MATCH_TEAM>().size(), 1u);
    standAt(Entrance);
    EXPECT_EQ(sent<CG_CANCEL_MATCH_TEAM>().size(), 1u);
    sitDown();
    deliver(GC_MATCH_TEAM{});
    EXPECT_TRUE(shown("(1/2)"));
    deliver(GC_CANCEL_MATCH_TEAM{});
    EXPECT_TRUE(shown("(0/2)"));

    deliver(GC_MATCH_TEAM_SUCCESS{.leaderId = Me, .partnerInfos = teamWithHazel().partnerInfos});
    EXPECT_TRUE(shown("(2/2)"));
    EXPECT_TRUE(toasted({"grupsuccess", {"Hazel"}}));
    clearSent();
    standAt(Entrance);
    sitDown();
    deliver(GC_LEAVE_TEAM_STATE{.userId = Hazel, .nickname = "Hazel"});
    EXPECT_TRUE(shown("(1/2)"));
    EXPECT_TRUE(sent<CG_MATCH_TEAM>().empty());

    // Who leaves while the link is down is missing in the next list.
    standAt(Entrance);
    deliver(teamWithHazel());
    EXPECT_TRUE(shown("(2/2)"));
    deliver(GC_ACCEPT_FRIEND_INFO{.leaderId = Me, .partnerInfos = {{.userId = Me}}});
    EXPECT_TRUE(shown("(0/2)"));
}

TEST_F(HubMapTest, TheTableIsNothingToWhoPassesItOrLooksAtTheRankings) {
    stepInto(MapTrigger::AutoTeam);
    wait(0.5f);
    standAt({700, 330});
    wait(2);
    tap("sign4");
    ASSERT_TRUE(waitUntil([] { return ViewRoute::current().IsActive("RankLayer"); }, 5));
    wait(11); // until the page gives up its question
    press(Key::Back);
    wait(1);
    EXPECT_TRUE(sent<CG_MATCH_TEAM>().empty());

    tap("sign20");
    EXPECT_TRUE(waitUntil([this] { return !sent<CG_MATCH_TEAM>().empty(); }, 5));
    const Vec2 seat = placeOf(Me);
    tap("sign20");
    wait(1);
    EXPECT_EQ(placeOf(Me), seat);
}

TEST_F(HubMapTest, AnUnknownTriggerEndsTheLayerAndCleaningTakesAllAway) {
    findOfType<MainMapPrefab>()->Destory();
    stepInto(Skin);
    EXPECT_TRUE(posted.empty());
    EXPECT_FALSE(shown("#img_main_camp.png"));

    MapLayout layout = MapTables::map_main();
    layout.triggerAnimLayer.insert(layout.triggerAnimLayer.begin() + 1, {{.type = MapTrigger::ExitDoor}, {.type = 13}});
    const auto hub = std::make_shared<MainMapPrefab>(layout);
    G_Utility::AddPrefabToRoot(hub);
    stepInto(Skin);
    stepInto(Equip);
    EXPECT_EQ(posted, (Names{"in 3", "out 3"}));
    EXPECT_TRUE(logged("_AddTriggerLayer() error!(13 not find)"));
    hub->Destory();
}

TEST_F(HubMapTest, TheOlderAreasTellTheirNames) {
    G_Utility::AddPrefabToRoot(MapTriggerPrefab::Create());
    standAt({760, 480});
    standAt(Entrance);
    EXPECT_EQ(posted, (Names{"in cups_box", "out cups_box"}));
}

TEST_F(HubMapTest, AnOlderObstacleHasASpriteOnlyWhileItIsInView) {
    const auto body =
        body_d::ObstacleBody::Create({.filename = "main_lock.png", .rect = {0, 0, 32, 48}, .rotation = 90});
    body->setPosition({1500, 655});
    G_Utility::AddBodyToRoot(body);
    DynamicSystemDeprecated obstacles;
    for (const auto& [x, inView] : {std::pair{928.f, true}, {700.f, false}, {928.f, true}}) {
        standAt({x, 655});
        obstacles.OnUpdate(0, 0);
        EXPECT_EQ(body->Prefab() != nullptr, inView) << x;
    }
    EXPECT_EQ(body->Prefab()->z(), 1002);
}

TEST_F(HubMapTest, TheOverlayKeepsItsNodesOverTheirPoints) {
    struct Marker : InfoView::PositionNode {
        Vec2 GetRootPos() const override { return {300, 200}; }
    };
    const auto overlay = InfoView::Create();
    const auto marker = std::make_shared<Marker>();
    overlay->AddPositionNode(marker, 1);
    overlay->OnUpdate(0);
    EXPECT_EQ(marker->position(), Director::center());

    const auto camera = FollowCamera::Create();
    camera->Point(100, 250);
    overlay->OnUpdate(0);
    EXPECT_EQ(marker->position(), Director::center() + Vec2(200, -50));
}

} // namespace
