#include "game/ui/fight/GameController.h"

#include <fmt/format.h>

#include "app/events/GameEvents.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/esc/components/Launchers.h"
#include "game/esc/components/Timers.h"
#include "game/ui/fight/MoveJoystick.h"
#include "tests/game/ui/fight/ControlsTest.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr int Left = 1, Right = 2, Third = 3; // fingers

class GameControllerTest : public ControlsTest {
protected:
    void begin() {
        addHero();
        show(GameController::Create());
        wait(0.5f);
        stick = placeOf("attackStick");
        auto* gun = EntityManager::GetComponent<component::Launcher>();
        gun->createBulletCallFunc = [this, gun](BaseBulletPrefab&) { shots.push_back(gun->rad); };
    }
    bool attacking() const { return own->GetComponent<component::AutoAttack>()->run; }
    size_t callsForHelp() const { return std::ranges::count(sent<CG_ATTACK_STATE>(), 3, &CG_ATTACK_STATE::state); }

    Vec2 stick;
    std::vector<float> shots; // their directions
};
} // namespace

TEST_F(GameControllerTest, TwoThumbsWalkAndFireAtOnce) {
    Platform::pretend(Platform::Kind::Android);
    begin();
    EXPECT_FALSE(shown("keyCap"));
    Input::touchBegan(Left, {300, 100});
    Input::touchMoved(Left, {300, 105});
    Input::touchBegan(Right, stick);
    Input::touchBegan(Third, {100, 400});
    Input::touchMoved(Left, {300, 110});
    Input::touchEnded(Third, {100, 400});
    wait(1);
    picture("thumbs");
    EXPECT_TRUE(near(own->Point().Get(), Start + Vec2{0, Speed}, 10));
    EXPECT_GE(shots.size(), 2u);

    Input::touchEnded(Left, {300, 110});
    EXPECT_EQ(move().speed, 0);
    EXPECT_NEAR(move().rad, Pi / 2, 0.01f);
    EXPECT_TRUE(attacking());
    Input::touchEnded(Right, stick);
    frames(2);
    shots.clear();
    wait(1);
    EXPECT_TRUE(shots.empty());
}

TEST_F(GameControllerTest, OnlyATouchThatBeginsInTheZoneSteers) {
    begin();
    const Vec2 corner{Director::size().width * 0.35f, Director::size().height * 0.6f};
    for (const auto& [from, steers] :
         {std::pair{corner, true}, {corner + Vec2{1, 0}, false}, {corner + Vec2{0, 1}, false}}) {
        Input::touchBegan(Left, from);
        Input::touchMoved(Left, {900, 600});
        EXPECT_EQ(move().speed, steers ? Speed : 0);
        Input::touchEnded(Left, {900, 600});
    }
}

TEST_F(GameControllerTest, KeysSteer) {
    begin();
    const std::pair<std::vector<Key>, float> cases[] = {
        {{Key::A}, 180}, {{Key::D, Key::A}, 0}, {{Key::S, Key::W}, 270}, {{Key::W, Key::D}, 45}};
    for (const auto& [keys, degrees] : cases) {
        for (const Key held : keys) key(held, true);
        EXPECT_NEAR(move().rad, degrees * Pi / 180, 0.001f);
        EXPECT_EQ(move().speed, Speed);
        for (const Key held : keys) key(held, false);
        EXPECT_EQ(move().speed, 0);
    }
}

TEST_F(GameControllerTest, AHeldKeyRestsUnderADialogAndThroughADoorAndThenWalksOn) {
    begin();
    key(Key::D, true);
    const auto shield = show(ButtonFactory::touchFullScreenButton());
    frames();
    EXPECT_EQ(move().speed, 0);
    shield->removeFromParent();
    frames();
    EXPECT_EQ(move().speed, Speed);

    own->PlayFadeOut();
    frames();
    EXPECT_EQ(move().speed, 0);
    own->PlayInit();
    frames();
    EXPECT_EQ(move().speed, Speed);
}

TEST_F(GameControllerTest, AHeldThumbKeepsItsCentreThroughAPause) {
    begin();
    Input::touchBegan(Left, {400, 100});
    Input::touchMoved(Left, {380, 100});
    Input::touchBegan(Right, stick);
    controller::post(controller::Enable{false});
    Input::touchMoved(Left, {370, 100});
    EXPECT_EQ(move().speed, 0);
    EXPECT_FALSE(attacking());

    controller::post(controller::Enable{true});
    frames();
    EXPECT_EQ(move().speed, Speed);
    EXPECT_NEAR(move().rad, Pi, 0.01f);

    own->Data().PlayDying();
    frames();
    EXPECT_LT(move().speed, Speed) << "a thumb that rests walks at the present speed";
}

TEST_F(GameControllerTest, WithSendingOffOnlyTheStopIsPosted) {
    std::vector<Vec2> points;
    listeners += controller::receive<controller::MoveStickUpdate>([&](const auto& m) { points.push_back(m.point); });
    show(MoveJoystick::Create())->EnableMsg(false);
    drag({100, 100}, {200, 100});
    ASSERT_FALSE(points.empty());
    for (const Vec2 point : points) EXPECT_EQ(point, Vec2{});
}

TEST_F(GameControllerTest, TheMouseFiresTowardsThePointerAlsoFromTheMoveZone) {
    begin();
    const Vec2 pointer = onScreen(Start + Vec2{-400, -300});
    ASSERT_LT(pointer.x, Director::size().width * 0.35f);
    Input::touchBegan(Input::MouseId, pointer + Vec2{5, 0});
    Input::touchMoved(Input::MouseId, pointer);
    wait(0.8f);
    picture("mouse");
    EXPECT_EQ(own->Point().Get(), Start);
    ASSERT_GE(shots.size(), 2u);
    for (const float rad : shots) EXPECT_NEAR(std::remainder(rad, 2 * Pi), -2.45f, 0.1f);
    Input::touchEnded(Input::MouseId, pointer);
    EXPECT_FALSE(attacking());
}

TEST_F(GameControllerTest, AClickFiresWhateverButtonLiesUnderItAndIsNoneUnderADialog) {
    begin();
    int castings = 0;
    listeners += EventManager::addEventListener<GameSkillRange>([&] { ++castings; });
    const Vec2 skill = placeOf("skillButton");
    const auto click = [&] {
        Input::touchBegan(Input::MouseId, skill);
        const bool fires = attacking();
        Input::touchEnded(Input::MouseId, skill);
        return fires;
    };
    EXPECT_TRUE(click());
    EXPECT_EQ(castings, 0);
    show(ButtonFactory::touchFullScreenButton());
    EXPECT_FALSE(click());
}

TEST_F(GameControllerTest, WhileTheMousePlaysTheSticksFadeToTheirCapsUntilAFingerTouches) {
    begin();
    const auto arePainted = [this] {
        const bool isRing = shown("#joystick_bg_left.png");
        EXPECT_EQ(isRing, shown("#joystick_attack1.png"));
        return isRing;
    };
    Input::pointerMoved({600, 500});
    wait(0.5f);
    picture("sticks_by_keys");
    EXPECT_FALSE(arePainted());
    EXPECT_TRUE(shown("keyCap"));
    own->PushTempState(AllStateIndex::Dying);
    EXPECT_TRUE(shown("#game_help_1.png"));
    own->CleanState(AllStateIndex::Dying);

    tapAt({600, 500});
    wait(0.5f);
    EXPECT_TRUE(arePainted());
}

TEST_F(GameControllerTest, TheAttackStickPostsItsTouchBeforeEachOrder) {
    begin();
    std::string heard;
    listeners += controller::receive<controller::TouchChange>(
        [&](const auto& m) { heard += fmt::format("t{} ", static_cast<int>(m.touchType)); });
    listeners += controller::receive<controller::Attack>(
        [&](const auto& m) { heard += fmt::format("a{}@{:.1f} ", static_cast<int>(m.touchType), m.touchRadian); });
    Input::touchBegan(Right, stick);
    Input::touchMoved(Right, stick + Vec2{34, 0});
    Input::touchMoved(Right, stick + Vec2{0, 35});
    Input::touchEnded(Right, stick);
    EXPECT_EQ(heard, "t1 a1@0.0 t2 t2 a2@1.6 t3 a3@0.0 ");
}

TEST_F(GameControllerTest, GoingDownEndsTheAttackAndTurnsTheStickIntoACallForHelp) {
    begin();
    Input::touchBegan(Right, stick);
    own->PushTempState(AllStateIndex::Dying);
    EXPECT_FALSE(attacking());
    EXPECT_TRUE(shown("help"));
    EXPECT_FALSE(shown("skillButton"));
    Input::touchEnded(Right, stick);
    tapAt(stick);
    picture("down");
    EXPECT_EQ(callsForHelp(), 1u);
    wait(2.2f);
    tapAt(stick);
    EXPECT_EQ(callsForHelp(), 2u);

    own->PushTempState(AllStateIndex::InTreatment);
    EXPECT_TRUE(shown("thanks"));
    own->CleanState(AllStateIndex::Dying);
    own->CleanState(AllStateIndex::InTreatment);
    EXPECT_FALSE(shown("help"));
    EXPECT_TRUE(shown("skillButton"));
    EXPECT_FALSE(attacking());
}

TEST_F(GameControllerTest, DeathHidesTheControlsAndTheRevivedHeroGetsThemBack) {
    begin();
    own->PushTempState(AllStateIndex::Dying);
    own->PushTempState(AllStateIndex::Dead);
    for (const char* name : {"moveStick", "attackStick", "skillButton"}) EXPECT_FALSE(shown(name)) << name;
    EXPECT_EQ(callsForHelp(), 0u);

    own->Destroy();
    tapAt(stick);
    hold(Key::W, 0.1f);
    addHero();
    EventManager::dispatchEvent(GameControllerRefresh{});
    EXPECT_TRUE(shown("skillButton"));
    key(Key::W, true);
    Input::touchBegan(Right, stick);
    EXPECT_EQ(move().speed, Speed);
    EXPECT_TRUE(attacking());
}

TEST_F(GameControllerTest, TheControlsFitEveryScreen) {
    for (const Size screen : {Size{1000, 750}, Size{1334, 750}, Size{1667, 750}}) {
        Director::resize(screen);
        Director::fitToWindow();
        addHero(player(DungeonGun::Grenade));
        const auto controls = show(GameController::Create());
        frames(2);
        picture(fmt::format("controls_{}", screen.width));
        EXPECT_EQ(standIns(), std::vector<std::string>{});
        for (const Node* cap : findAll("keyCap")) EXPECT_LE(cap->worldBox().right(), screen.width);
        controls->removeFromParent();
        own->Destroy();
    }
}
