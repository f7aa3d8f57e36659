// The player's hands in a battle: real touches and keys on the real controls.
#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "game/battle/BattleFlashC.h"
#include "game/battle/BattleStates.h"
#include "game/battle/GunManager.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/battle/items/BattlePropsModule.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/BrawlerDefined.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/battle/BattleGameControllerView.h"
#include "game/ui/battle/BattleGameView.h"
#include "tests/support/BattleTest.h"

namespace {

class BattleControlsTest : public BattleTest {
protected:
    static constexpr int Thumb = 1;
    static constexpr int Sniper = 10006, Pistol = 10002;
    static constexpr int Grenade = 5019, Shield = 5023, Cloak = 5026;
    static constexpr float ThrowRange = 455;
    static constexpr Vec2 SlotA{1015, 200}, SlotB{1102, 309}, Cancel{930, 347};
    const Vec2 Attack = BattleGameControllerView::At(BattleGameControllerView::AttackPlace);
    const Vec2 Blink = BattleGameControllerView::At(BattleGameControllerView::BlinkPlace);

    BattleControlsTest() {
        ViewRoute::Create()->Run(scene(), {.rows = {{"BattleLoadView", "Root", routeGroup},
                                                    {"BattleGameView", "Root", routeScreen<BattleGameView>},
                                                    {"BattleWaitingRoom", "BattleGameView", routeGroup},
                                                    {"BattleGameStartView", "BattleGameView", routeGroup},
                                                    {"BattleGameLookView", "BattleGameStartView", routeGroup},
                                                    {"BattleGameOverView", "Root", routeGroup}}});
    }

    static BattleBrawlerPrefab& own() { return *battle().Brawlers().Get(Me); }
    static GunManager& guns() { return *own().GetComponent<GunManager>(); }
    static component::StateSender& states() { return *own().GetComponent<component::StateSender>(); }
    static component::AutoAim& aim() { return *own().GetComponent<component::AutoAim>(); }
    static void key(Key key, bool pressed) { Input::keyChanged({.key = key, .pressed = pressed}); }
    static float zoom() { return G_GameDefined::slots().Scale; }

    void carry(int propId, int count = 3) {
        battle().Props().PickUp({.id = propId, .count = count}, *G_Utility::GetMapItems(propId));
        frames();
    }
    // The server's word that the local player's prop is in the air.
    void confirm(int propId) { deliver(GC_CREATE_GRENADE_ZONE{.userId = Me, .id = propId}); }
    std::vector<Vec2> throws() const {
        std::vector<Vec2> points;
        for (const auto& message : sent<CG_THROW_GRENADE>()) points.emplace_back(message.bombX, message.bombY);
        return points;
    }
    std::vector<Vec2> blinks() const {
        std::vector<Vec2> points;
        for (const auto& message : sent<CG_FLASH>()) points.emplace_back(message.x, message.y);
        return points;
    }
};

// --- The sniper rifle's sight.

TEST_F(BattleControlsTest, HoldingTheSniperRifleWidensTheViewAndTheReleaseFiresOnceWhereItPoints) {
    enter();
    guns().Pickup(Sniper);
    frames(2);
    Input::touchBegan(Thumb, Attack);
    Input::touchMoved(Thumb, Attack + Vec2{0, 70});
    wait(1.3f);
    picture("sniper_sight");
    EXPECT_FLOAT_EQ(zoom(), 0.5f);
    EXPECT_TRUE(shown("#ui_directionLineA.png"));
    Input::touchEnded(Thumb, Attack + Vec2{0, 70});
    frames(3);
    ASSERT_EQ(sent<CG_PLAYER_SHOOT>().size(), 1u);
    EXPECT_NEAR(sent<CG_PLAYER_SHOOT>()[0].radian, Pi / 2, 0.001f);
    EXPECT_FALSE(shown("#ui_directionLineA.png"));
    wait(1);
    EXPECT_EQ(zoom(), 1);
    EXPECT_TRUE(aim().isAuto);
    EXPECT_EQ(sent<CG_SHOOT_GUN_EVA>().size(), 2u);
}

TEST_F(BattleControlsTest, AnAimThatIsLetGoOnTheCancelMarkFiresNothing) {
    enter();
    guns().Pickup(Sniper);
    frames(2);
    Input::touchBegan(Thumb, Attack);
    wait(0.5f);
    Input::touchMoved(Thumb, Cancel);
    picture("sniper_cancel");
    Input::touchEnded(Thumb, Cancel);
    wait(1);
    EXPECT_TRUE(sent<CG_PLAYER_SHOOT>().empty());
    EXPECT_EQ(zoom(), 1);
}

// What may come between the press and the release.
class HeldStickTest : public BattleControlsTest, public testing::WithParamInterface<const char*> {
protected:
    void interrupt(std::string_view how) {
        if (how == "down") deliver(GC_CHANGE_HP{.userId = Me, .offsetHp = -1000, .curStay = 1000});
        if (how == "swap") guns().Pickup(Pistol);
        if (how == "win") ViewRoute::current().GoTo("BattleGameOverView");
        if (how == "dead") {
            deliver(GC_KILL_PLAYER{.userId = Enemy, .deadUserId = Me});
            deliver(GC_CHANGE_HP{.userId = Me, .offsetHp = -1000});
        }
    }
};

TEST_P(HeldStickTest, GivesTheNormalViewBackAndFiresNoMore) {
    enter({player(Me), player(Enemy, Middle + Vec2{300, 0})});
    guns().Pickup(Sniper);
    frames(2);
    Input::touchBegan(Thumb, Attack);
    wait(0.7f);
    ASSERT_LT(zoom(), 1);
    interrupt(GetParam());
    frames(3);
    EXPECT_EQ(zoom(), 1);
    if (battle().Brawlers().Get(Me)) {
        EXPECT_TRUE(aim().isAuto);
        EXPECT_FALSE(states().HasState(AllStateIndex::DragAim));
    }
    Input::touchEnded(Thumb, Attack);
    wait(1);
    // The other gun has fired for as long as the stick was held.
    EXPECT_EQ(sent<CG_PLAYER_SHOOT>().empty(), std::string_view(GetParam()) != "swap");
    EXPECT_EQ(zoom(), 1);
}

TEST_P(HeldStickTest, ThrowsNothingAndFreesTheOtherAims) {
    enter({player(Me), player(Enemy, Middle + Vec2{300, 0})});
    carry(Grenade);
    Input::touchBegan(Thumb, SlotA);
    Input::touchMoved(Thumb, SlotA + Vec2{30, 0});
    frames();
    ASSERT_TRUE(shown("#prop_range.png"));
    const bool goesOn = std::string_view(GetParam()) == "swap";
    interrupt(GetParam());
    frames(3);
    EXPECT_EQ(shown("#prop_range.png"), goesOn);
    Input::touchEnded(Thumb, SlotA + Vec2{30, 0});
    frames(2);
    EXPECT_EQ(throws().size(), goesOn ? 1u : 0u);
    EXPECT_FALSE(battle().Brawlers().Get(Me) && states().HasState(AllStateIndex::DragAim));
}

INSTANTIATE_TEST_SUITE_P(Battle, HeldStickTest, testing::Values("down", "dead", "swap", "win"),
                         [](const auto& info) { return std::string(info.param); });

// --- The blink.

TEST_F(BattleControlsTest, TheBlinkGoesAsFarAsThereIsRoomAndRestsUntilItsCoolDownIsOver) {
    enter();
    addWall({Middle.x + 200, Middle.y - 200, 500, 400});
    drag(Blink, Blink + Vec2{-50, 0});
    drag(Blink, Blink + Vec2{50, 0});
    ASSERT_EQ(blinks().size(), 2u);
    EXPECT_TRUE(near(blinks()[0], Middle + Vec2{-400, 0}, 1));
    EXPECT_TRUE(near(blinks()[1], Middle + Vec2{160, 0}, 1));

    // The answer comes while the next one is being aimed.
    Input::touchBegan(Thumb, Blink);
    Input::touchMoved(Thumb, Blink + Vec2{0, 50});
    frames();
    picture("blink_aim");
    EXPECT_TRUE(shown("#battle_flash1.png"));
    deliver(GC_FLASH{.userId = Me, .x = Middle.x, .y = Middle.y});
    frames(2);
    EXPECT_FALSE(shown("#battle_flash1.png"));
    Input::touchEnded(Thumb, Blink + Vec2{0, 50});
    EXPECT_EQ(blinks().size(), 2u);

    // A player who goes down during the cool-down still can't blink when it ends.
    states().Push(AllStateIndex::Dying);
    wait(7.5f);
    drag(Blink, Blink + Vec2{0, 50});
    EXPECT_EQ(blinks().size(), 2u);
    states().CleanState(AllStateIndex::Dying);
    frames(2);
    drag(Blink, Blink + Vec2{0, 50});
    EXPECT_EQ(blinks().size(), 3u);
}

TEST_F(BattleControlsTest, AHeroWhoCanBlinkBackHasThreeSecondsForIt) {
    enter();
    own().GetComponent<BattleFlashC>()->SetBackTime(3);
    battle().ClearFlowState(G_GameDefined::BattleState::Down);
    battle().SetFlowState(G_GameDefined::BattleState::Down);
    frames(2);
    drag(Blink, Blink + Vec2{-50, 0});
    deliver(GC_FLASH{.userId = Me, .x = Middle.x - 400, .y = Middle.y});
    wait(0.5f);
    picture("blink_back");
    tapAt(Blink);
    ASSERT_EQ(sent<CG_FLASH>().size(), 2u);
    EXPECT_EQ(sent<CG_FLASH>()[1].isload, 1);
    EXPECT_TRUE(near(blinks()[1], Middle, 1));
    deliver(GC_FLASH{.userId = Me, .x = Middle.x, .y = Middle.y});
    wait(3);
    press(Key::Space);
    EXPECT_EQ(sent<CG_FLASH>().size(), 2u);
}

// --- The buttons.

TEST_F(BattleControlsTest, AReloadFillsTheClipEvenWhenThePlayerGoesDownMeanwhile) {
    enter();
    EXPECT_FALSE(shown("reload"));
    guns().Pickup(Pistol);
    frames();
    tap("reload");
    EXPECT_TRUE(sent<CG_CHANGE_GUN_BULLUTE>().empty());

    auto& clipC = *guns().GunEntity()->Get<component::Clip>();
    clipC.now = 3;
    tap("reload");
    tap("reload");
    picture("reload");
    EXPECT_EQ(sent<CG_CHANGE_GUN_BULLUTE>().size(), 1u);
    EXPECT_TRUE(states().HasState(AllStateIndex::Reloading));
    states().Push(AllStateIndex::Dying);
    wait(clipC.loading + 0.1f);
    EXPECT_EQ(clipC.now, clipC.max);
    EXPECT_TRUE(clipC.IsEnable());
    EXPECT_FALSE(states().HasState(AllStateIndex::Reloading));

    EventManager::dispatchEvent(BattleClipSub{.number = -1});
    states().CleanState(AllStateIndex::Dying);
    frames();
    EXPECT_TRUE(shown("0"));
}

TEST_F(BattleControlsTest, ThePanSwingsWhileHeldAndLeavesTheGunAloneThatFollows) {
    enter();
    guns().Pickup(Pistol);
    const PickupNotice notice{.item = {.type = BattleGameDefined::ItemTypes::Gun}};
    EventManager::dispatchEvent(BattlePickupItem{&notice});
    frames(2);
    picture("pan");
    key(Key::Q, true);
    frames();
    EXPECT_EQ(guns().GunId(), GunManager::Pan);
    EXPECT_TRUE(guns().GunEntity()->Get<component::AutoAttack>()->run);
    key(Key::Q, false);
    Input::touchBegan(Thumb, Attack);
    EXPECT_EQ(guns().GunId(), Pistol);
    wait(0.3f);
    EXPECT_TRUE(guns().GunEntity()->Get<component::AutoAttack>()->run);
    Input::touchEnded(Thumb, Attack);
    wait(0.1f);
    EXPECT_FALSE(guns().GunEntity()->Get<component::AutoAttack>()->run);
}

TEST_F(BattleControlsTest, ABandageHealsOnceInFiveSecondsAndOnlyIfTheServerAgrees) {
    enter();
    tap("bandage");
    EXPECT_TRUE(sent<CG_START_HEAL>().empty());
    const PickupNotice notice{.item = {.type = BattleGameDefined::ItemTypes::Bandage, .count = 2}};
    EventManager::dispatchEvent(BattlePickupItem{&notice});
    frames();
    press(Key::F);
    deliver(GC_START_HEAL{.errMsg = "no"});
    tap("bandage");
    EXPECT_EQ(sent<CG_START_HEAL>().size(), 2u);
    deliver(GC_START_HEAL{.bandageNum = 1});
    frames();
    picture("healing");
    tap("bandage");
    EXPECT_EQ(sent<CG_START_HEAL>().size(), 2u);
    wait(5);
    tap("bandage");
    EXPECT_EQ(sent<CG_START_HEAL>().size(), 3u);
}

TEST_F(BattleControlsTest, ANewPlayerIsToldToHealWhenTheHealthRunsLow) {
    UserInfo::setIsNewPlayer(true);
    enter();
    const PickupNotice notice{.item = {.type = BattleGameDefined::ItemTypes::Bandage, .count = 2}};
    EventManager::dispatchEvent(BattlePickupItem{&notice});
    deliver(GC_CHANGE_HP{.userId = Me, .curHp = 400, .offsetHp = -600});
    wait(0.3f);
    EXPECT_FALSE(shown("bandageTip"));
    deliver(GC_CHANGE_HP{.userId = Me, .curHp = 200, .offsetHp = -200});
    wait(0.15f);
    picture("heal_up");
    EXPECT_TRUE(shown("bandageTip"));
    deliver(GC_START_HEAL{.bandageNum = 1});
    wait(0.3f);
    EXPECT_FALSE(shown("bandageTip"));
}

TEST_F(BattleControlsTest, TheMouseAimsTheGunAndHoldsTheSight) {
    enter();
    const Vec2 target = Director::center() + Vec2{0, -300};
    guns().Pickup(Pistol);
    Input::pointerMoved(target);
    frames(3);
    EXPECT_NEAR(*aim().rad, -Pi / 2, 0.2f);
    Input::touchBegan(Input::MouseId, target);
    frames(20);
    Input::touchEnded(Input::MouseId, target);
    EXPECT_FALSE(sent<CG_PLAYER_SHOOT>().empty());

    wait(1);
    link.clearSent();
    // Aim and click before the next update.
    const Vec2 above = Director::center() + Vec2{0, 300};
    Input::pointerMoved(above);
    Input::touchBegan(Input::MouseId, above);
    frames(5);
    Input::touchEnded(Input::MouseId, above);
    ASSERT_FALSE(sent<CG_PLAYER_SHOOT>().empty());
    EXPECT_NEAR(sent<CG_PLAYER_SHOOT>()[0].radian, Pi / 2, 0.2f);

    wait(1);
    guns().Pickup(Sniper);
    frames(2);
    link.clearSent();
    Input::touchBegan(Input::MouseId, target);
    wait(0.7f);
    EXPECT_LT(zoom(), 1);
    Input::pointerMoved(Director::center() + Vec2{-500, 0});
    wait(0.6f);
    Input::touchEnded(Input::MouseId, Director::center() + Vec2{-500, 0});
    frames(3);
    ASSERT_EQ(sent<CG_PLAYER_SHOOT>().size(), 1u);
    EXPECT_NEAR(sent<CG_PLAYER_SHOOT>()[0].radian, Pi, 0.2f);
}

TEST_F(BattleControlsTest, WhateverComesIntoTheHandFiresWhileTheStickIsHeld) {
    constexpr int Rifle = 10003;
    const auto isFiring = [] { return guns().GunEntity()->Get<component::AutoAttack>()->run; };
    enter();
    guns().Pickup(Pistol);
    const PickupNotice notice{.item = {.type = BattleGameDefined::ItemTypes::Gun}};
    EventManager::dispatchEvent(BattlePickupItem{&notice});
    Input::touchBegan(Thumb, Attack);
    wait(0.2f);
    guns().Pickup(Rifle);
    EXPECT_TRUE(isFiring());
    const int full = guns().GunEntity()->Get<component::Clip>()->now;
    wait(0.5f);
    EXPECT_LT(guns().GunEntity()->Get<component::Clip>()->now, full);

    key(Key::Q, true);
    frames();
    EXPECT_EQ(guns().GunId(), GunManager::Pan);
    key(Key::Q, false);
    wait(0.3f);
    EXPECT_EQ(guns().GunId(), Rifle);
    EXPECT_TRUE(isFiring());

    guns().Pickup(Sniper);
    wait(1);
    EXPECT_TRUE(shown("#ui_directionLineA.png")) << "one that is aimed begins its aim";
    Input::touchEnded(Thumb, Attack);
    wait(2);
    EXPECT_FLOAT_EQ(zoom(), 1);
    guns().Pickup(Rifle);
    EXPECT_FALSE(isFiring());
}

// --- Props.

TEST_F(BattleControlsTest, AGrenadeFliesAtTheNearestEnemyOrWhereItIsAimed) {
    const Vec2 enemy = Middle + Vec2{300, 0};
    enter({player(Me), player(Enemy, enemy)});
    auto& enemyStates = *battle().Brawlers().Get(Enemy)->GetComponent<component::StateSender>();
    enemyStates.Push(AllStateIndex::ViewShow);
    carry(Grenade);
    tapAt(SlotA);
    ASSERT_EQ(throws().size(), 1u);
    EXPECT_TRUE(near(throws()[0], enemy, 2));

    Input::touchBegan(Thumb, SlotA);
    Input::touchMoved(Thumb, SlotA + Vec2{0, 90});
    frames();
    picture("grenade_aim");
    Input::touchEnded(Thumb, SlotA + Vec2{0, 90});
    ASSERT_EQ(throws().size(), 2u);
    EXPECT_TRUE(near(throws()[1], Middle + Vec2{0, ThrowRange}, 2));

    // The circle walks along with the player.
    Input::touchBegan(Thumb, SlotA);
    Input::touchMoved(Thumb, SlotA + Vec2{0, 90});
    frames();
    own().Point().Set(Middle + Vec2{60, 0});
    Input::touchEnded(Thumb, SlotA + Vec2{0, 90});
    ASSERT_EQ(throws().size(), 3u);
    EXPECT_TRUE(near(throws()[2], Middle + Vec2{60, ThrowRange}, 2));

    drag(SlotA, Cancel);
    EXPECT_EQ(throws().size(), 3u);

    // The enemy hides.
    enemyStates.Push(AllStateIndex::Invisibility);
    tapAt(SlotA);
    EXPECT_EQ(throws().size(), 3u);
}

TEST_F(BattleControlsTest, AThrowThatIsConfirmedDuringTheNextAimEndsItWithoutAThrow) {
    enter();
    carry(Grenade);
    carry(Shield);
    Input::touchBegan(Thumb, SlotA);
    Input::touchMoved(Thumb, SlotA + Vec2{0, 90});
    confirm(Grenade);
    // One aim at a time.
    tapAt(SlotB);
    EXPECT_TRUE(throws().empty());
    Input::touchEnded(Thumb, SlotA + Vec2{0, 90});
    EXPECT_TRUE(throws().empty());
    EXPECT_FALSE(states().HasState(AllStateIndex::DragAim));
    picture("grenade_cooling");
    tapAt(SlotB);
    EXPECT_EQ(throws(), std::vector{Vec2{}});
}

TEST_F(BattleControlsTest, AKeyThrowsAtThePointer) {
    enter();
    carry(Grenade);
    Input::pointerMoved(Director::center() + Vec2{-200, 100});
    key(Key::One, true);
    frames();
    picture("key_throw");
    key(Key::One, false);
    ASSERT_EQ(throws().size(), 1u);
    EXPECT_TRUE(near(throws()[0], Middle + Vec2{-200, 100}, 2));
}

TEST_F(BattleControlsTest, OnlyAThirdKindOfPropsCanBeChangedIn) {
    enter();
    carry(Grenade);
    carry(Shield);
    EXPECT_FALSE(shown("changeProp"));
    carry(Cloak);
    picture("three_props");
    ASSERT_TRUE(shown("changeProp"));
    tapAt(SlotA + Vec2{-37, 46});
    EXPECT_EQ(battle().Props().SlotA(), Cloak);
    EXPECT_TRUE(throws().empty());
}

} // namespace
