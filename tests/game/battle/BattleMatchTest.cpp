// The battle's game object: its phases, its end, and how it keeps in step with the server.
#include "app/events/BattleEvents.h"
#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Clock.h"
#include "game/battle/BattleSingleM.h"
#include "game/battle/BattleTeamModule.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/map/battle/BattleMapPrefab.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/ui/Popup.h"
#include "tests/support/BattleTest.h"

namespace {

using BattleState = G_GameDefined::BattleState;
using namespace BattleGameDefined::SceneTypes;

class BattleMatchTest : public BattleTest {
protected:
    void waitInTheWaitingArea() {
        start.sceneState = Waiting;
        enter({player(Me, {1500, 1000})});
    }

    void makePair() {
        start.gameType = G_GameDefined::GameTypes::M_Sports;
        start.leaderId = Partner;
        start.partnerInfos.push_back({.userId = Partner, .nickname = "Marian", .x = 1, .y = 1});
    }

    static void breakLink(bool isBroken = true) {
        EventManager::dispatchEvent(BattleUdpLineState{.isOffLine = isBroken});
    }

    // The server's answer when everything agrees.
    GC_ASK_BATTLE_STATE agreement() {
        return {.sceneState = battle().SceneState(), .playerState = battle().Brawlers().SynState()};
    }

    static constexpr GC_START_BATTLE Route{
        .curPointX = 0, .curPointY = 4000, .targetPointX = 8000, .targetPointY = 4000, .planeSpeed = 500};
};

TEST_F(BattleMatchTest, TheFirstDigestTellsThatNothingHasBeenHeardYet) {
    start.sceneState = Waiting;
    load();
    EXPECT_EQ(view(), "BattleLoadView");
    ASSERT_EQ(sent<CG_BATTLE_STATE>().size(), 1u);
    const auto digest = sent<CG_BATTLE_STATE>()[0];
    EXPECT_EQ((std::vector{digest.sceneState, digest.playerState, digest.buffState}), (std::vector{1, 0, 0}));
    EXPECT_EQ((std::vector{digest.itemState, digest.gasState, digest.equipState, digest.equipLvState}),
              std::vector(4, -1));
    EXPECT_FALSE(logged("Secret"));
}

TEST_F(BattleMatchTest, TheBattleBeginsOnceAndLeadsFromTheWaitingAreaIntoTheAeroplane) {
    waitInTheWaitingArea();
    EXPECT_EQ(view(), "BattleWaitingRoom");
    EXPECT_EQ(battle().GetRuningMap()->Id(), MapTables::WaitingArea);
    EXPECT_TRUE(battle().Brawlers().Get(Me));
    deliver(GC_START_COOL_DOWN{.time = 900});
    EXPECT_EQ(battle().Countdown(), 0);
    deliver(GC_START_COOL_DOWN{.time = 7900});
    EXPECT_EQ(battle().Countdown(), static_cast<int64_t>(Clock::now()) + 7);

    int takeOffs = 0;
    const Connection listener = EventManager::addEventListener<BattleStateChange>(
        [&](const BattleStateChange& change) { takeOffs += change.state == BattleState::Fly; });
    for (int i = 0; i < 2; ++i) deliver(Route);
    frames(2);
    EXPECT_EQ(takeOffs, 1);
    EXPECT_EQ(view(), "BattleGameStartView");
    EXPECT_EQ(battle().GetRuningMap()->Id(), MapTables::BattleField);
    EXPECT_FALSE(battle().Brawlers().Get(Me));
    EXPECT_FALSE(battle().HasFlowState(BattleState::Down));
}

TEST_F(BattleMatchTest, WhoLoadsWhileTheBattleBeginsComesIntoTheAeroplaneWhereItIsByThen) {
    start.sceneState = Waiting;
    load();
    battle().Brawlers().OnLoadSynPlayers(everybody({player(Me), player(Enemy)}));
    battle().SetSceneState(Fighting);
    battle().Brawlers().OnLoadStartBattle();
    const AirplaneStart late{Route, Clock::now() - 4};
    battle().OnEnter(&late);
    EXPECT_TRUE(battle().HasFlowState(BattleState::Fly));
    EXPECT_FALSE(battle().HasFlowState(BattleState::Down));
    EXPECT_FALSE(battle().Brawlers().Get(Enemy));
    EXPECT_NEAR(battle().Single().AirplaneData()->curPointX, 2000, 1);

    battle().Single().OnAirplaneStart({Route, Clock::now() - 60});
    EXPECT_EQ(battle().Single().AirplaneData()->curPointX, Route.targetPointX);
}

TEST_F(BattleMatchTest, WhoComesBackOnTheParachuteHasNotLandedYet) {
    enter({player(Me, Middle, 600)});
    EXPECT_TRUE(battle().HasFlowState(BattleState::Jump));
    EXPECT_FALSE(battle().HasFlowState(BattleState::Down));
}

TEST_F(BattleMatchTest, TheResultShowsOnceNobodyOfTheTeamFightsOn) {
    makePair();
    enter({player(Me), player(Partner), player(Enemy)});
    deliver(GC_PVP_GAME_OVER{.rank = 5, .orderId = 10});
    deliver(GC_PVP_GAME_OVER{.rank = 5, .orderId = 10});
    EXPECT_EQ(view(), "BattleGameStartView");
    deliver(GC_PVP_GAME_OVER{.rank = 3, .orderId = 20});
    EXPECT_EQ(view(), "BattleGameOverView");
    EXPECT_EQ(battle().OverData()->rank, 3);
}

TEST_F(BattleMatchTest, AloneOnlyTheWinnerSeesTheResultAtOnce) {
    enter({player(Me), player(Enemy)});
    deliver(GC_PVP_GAME_OVER{.rank = 2});
    EXPECT_EQ(view(), "BattleGameStartView");
    EXPECT_EQ(battle().OverData()->rank, 2);
    deliver(GC_PVP_CHECK_GAME_OVER{.ErrMessage = "gone"});
    EXPECT_EQ(Popup::Count(), 1);
    EXPECT_EQ(view(), "BattleGameStartView");
    deliver(GC_PVP_GAME_OVER{.rank = 1});
    EXPECT_EQ(view(), "BattleGameOverView");
}

TEST_F(BattleMatchTest, WhoWatchesAloneSeesTheWinnerForAMomentAndThenTheResult) {
    enter({player(Me), player(Enemy)});
    deliver(GC_PVP_GAME_OVER{.rank = 3, .alive = 2});
    wait(4);
    EXPECT_EQ(view(), "BattleGameStartView");
    deliver(GC_PVP_GAME_OVER{.rank = 3, .alive = 1});
    wait(2.5f);
    EXPECT_EQ(view(), "BattleGameStartView");
    wait(1);
    EXPECT_EQ(view(), "BattleGameOverView");
}

TEST_F(BattleMatchTest, TheLeaderComesFirstAndWhoHasLeftIsNoPartner) {
    makePair();
    load();
    const BattleTeamModule& team = battle().Team();
    std::vector<int64_t> shown;
    team.ForEachMember([&](int64_t userId, const auto& member, int index) {
        EXPECT_EQ(member.isLeader, index == 1);
        shown.push_back(userId);
        return true;
    });
    EXPECT_EQ(shown, (std::vector{Partner, Me}));
    EXPECT_TRUE(team.IsPartner(Partner) && team.InTeam(Me) && !team.IsPartner(Me) && !team.InTeam(Enemy));
    battle().Team().Leave(Partner);
    EXPECT_EQ(team.MemberCount(), 1u);
    EXPECT_FALSE(team.IsPartner(Partner));
}

// --- The gas.

TEST_F(BattleMatchTest, TheGasClosesInStepByStepAndAFullSyncPutsItRight) {
    enter();
    deliver(GC_GAS_READY{.safeCenterX = 3000,
                         .safeCenterY = 4000,
                         .safeRadius = 2000,
                         .gasCenterX = 4000,
                         .gasCenterY = 4000,
                         .gasRadius = 5000,
                         .countDown = 30});
    const auto* gasC = EntityManager::GetComponent<component::GasCircle>();
    ASSERT_TRUE(gasC);
    const auto* pointC = gasC->Entity()->Get<component::Point>();
    wait(1);
    EXPECT_EQ(battle().Single().GasState(), 0);
    EXPECT_EQ(pointC->Get(), Vec2(4000, 4000));

    deliver(GC_GAS_SPREAD{.spreadTotalTime = 10,
                          .lastCenterX = 4000,
                          .lastCenterY = 4000,
                          .lastRadius = 5000,
                          .curCenterX = 3000,
                          .curCenterY = 4000,
                          .curRadius = 2000});
    wait(5);
    EXPECT_EQ(battle().Single().GasState(), 1);
    EXPECT_NEAR(gasC->radius, 3500, 100);
    EXPECT_NEAR(pointC->x, 3500, 50);

    // The movement toward the old circle doesn't shift the new one.
    deliver(GC_SYN_GAS{.safeCenterX = 5000,
                       .safeCenterY = 5000,
                       .safeRadius = 500,
                       .gasCenterX = 5000,
                       .gasCenterY = 5000,
                       .gasRadius = 1000,
                       .countDown = 20,
                       .curState = 6});
    wait(1);
    EXPECT_EQ(battle().Single().GasState(), 6);
    EXPECT_EQ(pointC->Get(), Vec2(5000, 5000));
}

// --- In step with the server.

TEST_F(BattleMatchTest, ASyncOfARunningBattleIsAppliedAsItComes) {
    enter();
    deliver(everybody({player(Me), player(Enemy)}));
    deliver(GC_SYN_PLAYER_EQUIP_LV{.equipLvState = 2, .playerEquipLvs = {{.userId = Enemy, .equipLv = 3}}});
    ASSERT_TRUE(battle().Brawlers().Get(Enemy));
    EXPECT_EQ(battle().Brawlers().Get(Enemy)->GetComponent<component::EquipItems>()->lv, 3);
    frames(30);
    EXPECT_TRUE(sent<CG_ASK_BATTLE_STATE>().empty());
}

TEST_F(BattleMatchTest, WhileTheLinkIsMendedAFullListWaitsUntilTheServerAgrees) {
    enter();
    breakLink();
    deliver(everybody({player(Me), player(Enemy, {4100, 4000})}));
    EXPECT_FALSE(battle().Brawlers().Get(Enemy));
    frames(25);
    EXPECT_EQ(sent<CG_ASK_BATTLE_STATE>().size(), 2u);

    deliver(GC_ASK_BATTLE_STATE{.sceneState = Waiting});
    EXPECT_FALSE(battle().Brawlers().Get(Enemy));
    frames(10);
    EXPECT_EQ(sent<CG_ASK_BATTLE_STATE>().size(), 3u);

    deliver(agreement());
    EXPECT_TRUE(battle().Brawlers().Get(Enemy));
    frames(30);
    EXPECT_EQ(sent<CG_ASK_BATTLE_STATE>().size(), 3u);
}

TEST_F(BattleMatchTest, EquipmentIsPutOnTheFiguresThatTheSameAnswerMakes) {
    enter();
    breakLink();
    constexpr int HelmetId = 5010;
    deliver(GC_SYN_EQUIP{.playerEquips = {{.userId = Enemy, .items = {{.id = HelmetId, .key = 9, .level = 1}}}},
                         .curState = 4});
    deliver(GC_SYN_PLAYER_EQUIP_LV{.equipLvState = 2, .playerEquipLvs = {{.userId = Enemy, .equipLv = 3}}});
    deliver(everybody({player(Me), player(Enemy)}));
    deliver(agreement());
    ASSERT_TRUE(battle().Brawlers().Get(Enemy));
    EXPECT_EQ(battle().Brawlers().Get(Enemy)->GetComponent<component::EquipItems>()->lv, 3);
    EXPECT_EQ(battle().Items().SynEquipState(), 4);
}

TEST_F(BattleMatchTest, AListThatHasBecomeOldWhileItWaitedIsSentAnew) {
    enter({player(Me), player(Enemy)});
    breakLink();
    deliver(everybody({player(Me), player(Enemy)}));
    deliver(GC_SYN_EQUIP{.playerEquips = {{.userId = Me}}, .curState = 4});
    deliver(GC_PLAYER_LEAVE{.userId = Enemy});
    link.clearSent();
    deliver(agreement());
    EXPECT_FALSE(battle().Brawlers().Get(Enemy));
    ASSERT_EQ(sent<CG_BATTLE_STATE>().size(), 1u);
    EXPECT_LT(sent<CG_BATTLE_STATE>()[0].playerState, 0) << "no count of the server's";
    EXPECT_EQ(sent<CG_BATTLE_STATE>()[0].equipState, 4) << "it waits for the new list of players";
}

TEST_F(BattleMatchTest, TheTakeOffEndsWhatStillWaitsFromTheWaitingArea) {
    waitInTheWaitingArea();
    deliver(everybody({player(Me), player(Enemy)}));
    deliver(Route);
    deliver(agreement());
    EXPECT_FALSE(battle().Brawlers().Get(Enemy));
    EXPECT_LT(sent<CG_BATTLE_STATE>().back().playerState, 0);
}

TEST_F(BattleMatchTest, WhoComesBackIntoTheAeroplaneFollowsItAlsoIfTheRouteComesLate) {
    enter({});
    deliver(GC_PVP_PLAYER_JUMP{.player = {.playerCombatInfo = player(Enemy, Middle, 600)}});
    EXPECT_FALSE(battle().HasFlowState(BattleState::Down));
    deliver(Route);
    EXPECT_TRUE(battle().HasFlowState(BattleState::Fly));
    EXPECT_TRUE(battle().Brawlers().Get(Enemy));
}

TEST_F(BattleMatchTest, ASyncThatEndsTheMatchEndsWhatStillWaitsForIt) {
    enter();
    breakLink();
    deliver(GC_PVP_GAME_OVER{.rank = 2});
    record::PlayerCombatInfo fallen = player(Me);
    fallen.hp = 0;
    deliver(everybody({fallen}));
    deliver(GC_SYN_EQUIP{.playerEquips = {{.userId = Me}}, .curState = 4});
    deliver(agreement());
    EXPECT_EQ(view(), "BattleGameOverView");
    const size_t asked = sent<CG_ASK_BATTLE_STATE>().size();
    frames(30);
    EXPECT_EQ(sent<CG_ASK_BATTLE_STATE>().size(), asked);
}

TEST_F(BattleMatchTest, AFigureThatIsBuiltAnewWearsWhatTheServerListedBefore) {
    constexpr int HelmetId = 5010;
    load();
    battle().Brawlers().OnLoadSynPlayers(everybody({player(Me, Middle, 600)}));
    battle().Items().OnLoadSynEquipItems(
        {.playerEquips = {{.userId = Me, .items = {{.id = HelmetId, .key = 9, .level = 1}}}}, .curState = 4});
    battle().OnEnter();
    deliver(GC_PLAYER_FALLING_DOWN{.userId = Me, .x = Middle.x, .y = Middle.y, .speed = 240});
    auto* itemsC = battle().Brawlers().Get(Me)->GetComponent<component::EquipItems>();
    ASSERT_TRUE(itemsC->GetItem(BattleGameDefined::ItemTypes::Helmet));
    EXPECT_EQ(itemsC->GetItem(BattleGameDefined::ItemTypes::Helmet)->id, HelmetId);
}

TEST_F(BattleMatchTest, AfterAnOutageTheOwnPositionIsReportedOnlyOnceBothSidesAgree) {
    enter();
    const auto isReporting = [] {
        return EntityManager::GetBrawlerEntity()->GetEnabled<component::SendPosition>() != nullptr;
    };
    ASSERT_TRUE(isReporting());
    breakLink();
    EXPECT_FALSE(isReporting());
    breakLink(false);
    auto early = agreement();
    ++early.playerState;
    deliver(early);
    frames(20);
    EXPECT_FALSE(isReporting());
    EXPECT_GE(sent<CG_ASK_BATTLE_STATE>().size(), 2u);
    deliver(agreement());
    EXPECT_TRUE(isReporting());
}

} // namespace
