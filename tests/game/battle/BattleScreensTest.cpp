// What a player sees and taps in a battle, from the waiting area to the spectator's view.
#include "tests/game/battle/BattleScreensTest.h"
#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/ui/Progress.h"
#include "game/ControllerMessages.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"
#include "game/ui/Popup.h"
#include "game/ui/battle/BattleGrowUp.h"
#include "game/ui/battle/BattleWaitCD.h"
#include "game/ui/battle/info/FittingIcon.h"

namespace {

using EventManager::dispatchEvent;
using G_GameDefined::BattleState;

// --- The controls.

TEST_F(BattleScreensTest, TheControlsFollowThePlayerFromTheWaitingAreaToTheGround) {
    enterWaiting();
    EXPECT_TRUE(shown("moveStick") && shown("attackStick") && shown("chat"));
    takeOff();
    EXPECT_FALSE(shown("moveStick") || shown("attackStick") || shown("jump"));
    ASSERT_TRUE(waitUntil([this] { return shown("jump"); }));
    tap("jump");
    EXPECT_EQ(sent<CG_PLAYER_JUMP>().size(), 1u);

    deliver(GC_PVP_PLAYER_JUMP{{.playerCombatInfo = player(Me, Middle, 500)}});
    frames();
    EXPECT_TRUE(shown("moveStick"));
    EXPECT_FALSE(shown("jump") || shown("attackStick"));
    deliver(GC_PLAYER_FALLING_DOWN{.userId = Me, .x = Middle.x, .y = Middle.y, .speed = 240});
    frames();
    EXPECT_TRUE(shown("moveStick") && shown("attackStick") && shown("Alive"));
}

TEST_F(BattleScreensTest, TheSticksSteerAndFireAndNothingFiresBehindTheResult) {
    enter();
    auto& moveC = *own().GetComponent<component::Move>();
    controller::post(controller::MoveStickUpdate{{3, 4}, 1.5f});
    EXPECT_FLOAT_EQ(moveC.speed, moveC.maxSpeed);
    EXPECT_FLOAT_EQ(moveC.rad, 1.5f);
    controller::post(controller::MoveStickUpdate{});
    EXPECT_EQ(moveC.speed, 0);

    guns().Pickup(10002);
    const auto& attackC = *guns().GunEntity()->Get<component::AutoAttack>();
    controller::post(controller::Attack{controller::Attack::Press});
    EXPECT_TRUE(attackC.run);
    battle().GoToOverView();
    EXPECT_FALSE(attackC.run);
}

TEST_F(BattleScreensTest, ABlinkUnderWayAtTheStartLeavesTheMoveStickAlive) {
    enterWaiting();
    dispatchEvent(GameBrawlerState{.state = AllStateIndex::FadeOut, .enable = true});
    takeOff();
    deliver(GC_PVP_PLAYER_JUMP{{.playerCombatInfo = player(Me, Middle, 500)}});
    frames();
    hold(Key::D, 0.1f);
    Input::keyChanged({.key = Key::D, .pressed = true});
    frames(2);
    EXPECT_GT(own().GetComponent<component::Move>()->speed, 0);
    Input::keyChanged({.key = Key::D, .pressed = false});
}

TEST_F(BattleScreensTest, AGunOnTheGroundIsTakenAtOnceOrOffered) {
    enter();
    const auto requests = [this] { return sent<CG_PICK_UP_ITEM>().size(); };
    dispatchEvent(BattleGunArea{.state = 1, .gunId = 10002, .key = 5});
    EXPECT_EQ(requests(), 1u);
    EXPECT_FALSE(shown("pickUpGun"));

    guns().Pickup(10002);
    dispatchEvent(BattleGunArea{.state = 1, .gunId = 10007, .key = 6});
    // The gun that was exchanged reports its removal, too.
    dispatchEvent(BattleGunArea{.state = 0, .gunId = 10002, .key = 5});
    frames();
    EXPECT_EQ(requests(), 1u);
    tap("pickUpGun");
    ASSERT_EQ(requests(), 2u);
    EXPECT_EQ(sent<CG_PICK_UP_ITEM>()[1].key, 6);
    dispatchEvent(BattleGunArea{.state = 0, .gunId = 10007, .key = 6});
    frames();
    EXPECT_FALSE(shown("pickUpGun"));
}

TEST_F(BattleScreensTest, WhoIsDownCallsForHelp) {
    formPair();
    enter({player(Me), player(Partner, {4100, 4000})});
    guns().Pickup(10002);
    dispatchEvent(BattleGunArea{.state = 1, .gunId = 10007, .key = 6});
    frames();
    EXPECT_TRUE(shown("pickUpGun"));
    hurt(Me, 1000);
    battle().Items().SynEquips({{.userId = Me, .items = {{.id = 10002, .key = 5, .number = 1}}}}); // after an outage
    frames();
    EXPECT_FALSE(shown("attackStick") || shown("pickUpGun") || shown("pan"));
    tap("help");
    ASSERT_FALSE(sent<CG_ATTACK_STATE>().empty());
    EXPECT_EQ(sent<CG_ATTACK_STATE>().back().state, 3);
    EXPECT_TRUE(own().GetComponent<component::StateSender>()->HasState(AllStateIndex::Help));
    dispatchEvent(GameBrawlerState{.state = AllStateIndex::InTreatment, .enable = true});
    EXPECT_TRUE(shown("thanks"));
}

// --- The waiting area.

TEST_F(BattleScreensTest, TheWaitingAreaCountsDownToTheStart) {
    enterWaiting();
    EXPECT_TRUE(shown("quitWaiting"));
    dispatchEvent(BATTLE_OPEN_CHECK{.isOpen = false});
    EXPECT_EQ(Popup::Count(), 1);
    Popup::PopAll();

    deliver(GC_START_COOL_DOWN{.time = 8000});
    wait(1);
    EXPECT_TRUE(shownPart("until takeoff"));
    EXPECT_FALSE(shown("quitWaiting"));
    dispatchEvent(BATTLE_OPEN_CHECK{.isOpen = false});
    EXPECT_EQ(Popup::Count(), 0);
    wait(4.5f);
    EXPECT_TRUE(shown("#combo_3.png"));
    wait(3.5f);
    EXPECT_TRUE(shown("#match_start_en.png"));

    deliver(GC_START_COOL_DOWN{.time = 3000});
    wait(0.5f);
    EXPECT_FALSE(shown("#match_start_en.png")) << "under another countdown";
}

// --- Watching.

TEST_F(BattleScreensTest, ASpectatorSwitchesAndLeavesAlsoWhenTheWatchedPlayerIsGone) {
    enter({player(Me), player(-1, {4100, 4000}), player(-2, {4200, 4000})});
    deliver(GC_KILL_PLAYER{.userId = -1, .deadUserId = Me, .killWeaponId = 10002, .killNumber = 1});
    hurt(Me, 0);
    EXPECT_TRUE(shown("Player -1"));
    EXPECT_FALSE(shown("moveStick"));
    tap("watchNext");
    EXPECT_TRUE(shown("Player -2"));

    auto* followC = EntityManager::GetComponent<component::FollowTarget>();
    EntityManager::RemoveComponent<component::FollowTarget>(*followC->Entity());
    const size_t before = sent<CG_WATCH_BATTLE_PLAYER>().size();
    tap("stopWatching");
    EXPECT_EQ(sent<CG_WATCH_BATTLE_PLAYER>().size(), before);
    EXPECT_EQ(sent<CG_PVP_CHECK_GAME_OVER>().size(), 1u);
    deliver(GC_PVP_GAME_OVER{.rank = 3});
    tap("stopWatching");
    EXPECT_EQ(view(), "BattleGameOverView");
}

// The battle link can no longer tell how the match ended.
TEST_F(BattleScreensTest, AMatchThatTheServerNoLongerHasIsLeftOrShowsItsResult) {
    enter();
    deliver(GC_CHECK_BATTLE_RESULT{.result = 1});
    EXPECT_EQ(Popup::Count(), 0);
    deliver(GC_CHECK_BATTLE_RESULT{.result = 0});
    EXPECT_TRUE(shown("This match is over. Please leave it."));
    deliver(GC_PVP_GAME_OVER{.rank = 3});
    deliver(GC_HAS_NO_MATCHING{});
    EXPECT_EQ(view(), "BattleGameOverView");
}

TEST_F(BattleScreensTest, APairHasOnePlaceAmongThePairs) {
    formPair();
    enter();
    deliver(GC_PVP_GAME_OVER{.rank = 1, .total = 8, .players = {{.nickname = "Ann"}}}); // her partner has left
    frames(2);
    EXPECT_TRUE(shown("Place 1 of 4"));
}

TEST_F(BattleScreensTest, ASilentBattleLinkIsTalkedOfUntilItIsBack) {
    enter();
    constexpr std::string_view Notice = "Connection lost. Reconnecting...";
    dispatchEvent(BattleUdpLineState{.isOffLine = true});
    EXPECT_TRUE(shown(Notice));
    for (int i = 0; i < 2; ++i) dispatchEvent(BattleUnreachable{});
    EXPECT_EQ(Popup::Count(), 1);
    dispatchEvent(BattleUdpLineState{.isOffLine = false});
    EXPECT_FALSE(shown(Notice));
    EXPECT_EQ(Popup::Count(), 0);
}

// --- What the fight tells.

TEST_F(BattleScreensTest, TheKillFeedNamesWhoFellAndHow) {
    enter({player(Me), player(-1, {4100, 4000}), player(-2, {4200, 4000})});
    const auto kill = [this](int64_t killer, int64_t dead, int weapon = 10002, int number = 1) {
        deliver(GC_KILL_PLAYER{.userId = killer, .deadUserId = dead, .killWeaponId = weapon, .killNumber = number});
        wait(0.2f);
    };
    kill(0, -2); // bled out
    kill(-9, -2);
    kill(-1, -9);
    EXPECT_FALSE(shownPart("defeated"));
    kill(0, -2, BattleBrawlerManager::GasDeath);
    EXPECT_TRUE(shownPart("died in the gas"));
    kill(0, -2, BattleBrawlerManager::BombDeath);
    EXPECT_TRUE(shownPart("died in the bombing"));
    for (int number = 1; number <= 4; ++number) kill(-1, -2, 10002, number);
    wait(0.4f);
    EXPECT_EQ(texts(" defeated"), 4u);
    EXPECT_FALSE(shownPart("died in the gas"));
    wait(5);
    EXPECT_EQ(texts(" defeated"), 0u);
}

TEST_F(BattleScreensTest, AnnouncementsWaitForEachOther) {
    enter();
    deliver(GC_GAS_READY{.safeRadius = 1000, .gasRadius = 5000, .countDown = 2});
    deliver(GC_NOTICE{.notice = {.id = 11, .content = "An unheard notice"}});
    deliver(GC_NOTICE{.notice = {.id = 1, .content = "A notice"}});
    wait(1.5f);
    EXPECT_TRUE(shown("#tipText_3_en.png") && shown("Gas closes in 1s"));
    EXPECT_FALSE(shown("A notice"));
    wait(1.6f);
    EXPECT_TRUE(shown("A notice"));
    EXPECT_FALSE(shown("#tipText_3_en.png") || shownPart("Gas closes in"));
    deliver(GC_SYN_GAS{.countDown = 12}); // for a player who comes back
    EXPECT_TRUE(shown("Gas closes in 12s"));
}

TEST_F(BattleScreensTest, ABoxOpensWithABarThatBeginsAnew) {
    enter();
    const auto percent = [this] { return dynamic_cast<ProgressBar*>(find("#progress_open.png"))->percent(); };
    dispatchEvent(BattleOpenBox{.state = 1, .max = 2});
    wait(1);
    EXPECT_NEAR(percent(), 50, 3);
    dispatchEvent(BattleOpenBox{.state = 1, .max = 2});
    wait(0.5f);
    EXPECT_NEAR(percent(), 25, 3);
    dispatchEvent(BattleOpenBox{.state = 0});
    frames();
    EXPECT_FALSE(shown("openingBox"));
}

TEST_F(BattleScreensTest, AShadowLeadsToAnAirDropOutOfSight) {
    enter();
    dispatchEvent(BattleAddAirBox{.x = Middle.x + 500, .y = Middle.y});
    dispatchEvent(BattleAddAirBox{.x = 100, .y = Middle.y, .isSyn = true});
    frames();
    EXPECT_FALSE(shown("airDropWay"));
    dispatchEvent(BattleAddAirBox{.x = 100, .y = Middle.y});
    wait(0.5f);
    const float before = find("airDropWay")->position().x;
    wait(0.5f);
    EXPECT_NEAR(find("airDropWay")->position().x, before - 300, 15);
}

TEST_F(BattleScreensTest, TheIconsShowWhatTheFollowedPlayerWears) {
    enter({player(Me), player(-1, {4100, 4000})});
    deliver(GC_EQUIP_ITEM{.userId = Me, .item = {.id = 5011, .key = 1, .number = 1}});
    frames();
    EXPECT_EQ(texts("Lv.2"), 1u);
    battle().ChangeView(battle().Brawlers().Get(-1)->Entity());
    frames();
    EXPECT_EQ(texts("Lv.2"), 0u);
    EXPECT_EQ(FittingIcon::_ConverValue(BattleGameDefined::ItemTypes::Shoes, 0), "");
}

// --- Small parts.

TEST_F(BattleScreensTest, TheBackKeyLeadsOutOfTheFightAfterAQuestion) {
    enter();
    press(Key::Back);
    wait(0.5f);
    EXPECT_TRUE(shown("BattleLeaveQuestion"));
    tap("agree");
    EXPECT_EQ(sent<CG_LEAVE_ROOM>().size(), 1u);
}

TEST_F(BattleScreensTest, TheBackKeyClosesOpenPhrasesAndTheDeathClosesItsQuestion) {
    enter();
    tap("chat");
    wait(0.3f);
    press(Key::Back);
    wait(0.5f);
    EXPECT_FALSE(shown("quickChat") || shown("BattleLeaveQuestion"));
    for (const char* next : {"BattleGameLookView", "BattleGameOverView"}) {
        press(Key::Back);
        wait(0.5f);
        EXPECT_TRUE(shown("BattleLeaveQuestion"));
        ViewRoute::current().GoTo(next);
        wait(0.5f);
        EXPECT_FALSE(shown("BattleLeaveQuestion")) << next;
        ViewRoute::current().GoTo("BattleGameStartView");
        wait(0.5f);
    }
}

TEST_F(BattleScreensTest, TheEmotesOfTheWaitingAreaCloseAtTheStart) {
    enterWaiting();
    tap("chat");
    wait(0.3f);
    EXPECT_TRUE(shown("quickChat"));
    takeOff();
    EXPECT_FALSE(shown("quickChat"));
}

TEST_F(BattleScreensTest, TheGrowthPanelFollowsItsOffers) {
    const auto offers = std::make_shared<BindArray<BattleGrowUp::Group>>();
    show(BattleGrowUp::Create(offers), {.at = Vec2{1334, 300}});
    offers->push({{5000001, 2}, {5000012, 102}});
    offers->push({{5000023, 108}});
    wait(0.3f);
    EXPECT_TRUE(shown("#game_grow_ic102.png"));
    tap("#game_grow_ic102.png");
    tap("#game_grow_ic2.png");
    ASSERT_EQ(sent<CG_PVP_CHOICE_BUFF>().size(), 1u) << "the second would choose from the next offer";
    EXPECT_EQ(sent<CG_PVP_CHOICE_BUFF>()[0].index, 1);
    offers->removeAt(1);
    EXPECT_TRUE(shown("#game_grow_ic108.png"));
    offers->removeAt(1);
    wait(0.3f);
    EXPECT_FALSE(shown("#game_grow_ic108.png"));
}

TEST_F(BattleScreensTest, ACoolDownTellsItsEndUnlessItIsReset) {
    const auto cd = show(BattleWaitCD::Create());
    int ends = 0;
    cd->RegisterFinishCallBack([&] { ++ends; });
    cd->Run();
    EXPECT_FALSE(cd->Runing());
    cd->SetCD(0.5f);
    cd->Run();
    cd->Reset();
    wait(0.6f);
    EXPECT_EQ(ends, 0);
    cd->Run();
    wait(0.6f);
    EXPECT_EQ(ends, 1);
}

} // namespace
