#include "app/game/prefab/map/WallPrefab.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/Weapon.h"
#include "engine/Director.h"
#include "engine/skeleton/Skeleton.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

struct PlayerMovementTest : ClassicMatchTest {
    void addRiver(const Rect& area) { bodies().addChild(classic::RiverPrefab::Create(area.size()), area.center()); }

    Player& me = add(player(Me));
};

// Distance from the middle.
constexpr float Near = 200;

Vec2 placeOf(const classic::Player& player) { return player.Movement().CurrPos(); }

TEST_F(PlayerMovementTest, TheOwnPlayerWalksAlongWallsAndStopsInTheirCorners) {
    struct Case {
        const char* name;
        float degrees;
        bool isCorner;
        Vec2 way; // in two seconds
    };
    // A vertical wall to his right, and a river above him.
    addWall({Middle.x + Near, Middle.y - 2000, 100, 4000});
    addRiver({Middle.x - 2000, Middle.y + Near, 4000, 100});
    frames(2);
    for (const Case& walk :
         {Case{"free", 180, false, {-400, 0}}, Case{"along the wall", -30, false, {175, -300}},
          Case{"into the corner", 40, true, {175, 170}}, Case{"straight at the wall", 0, false, {175, 0}},
          Case{"straight at the river", 90, false, {0, 170}}}) {
        me.Movement().Place(Middle);
        me.Movement().setMoveRadian(toRadians(walk.degrees));
        me.Movement().setMoveState(1);
        wait(walk.isCorner ? 4 : 2);
        me.Movement().setMoveState(0);
        wait(0.2F);
        EXPECT_TRUE(near(placeOf(me), Middle + walk.way, 25)) << walk.name;
    }
}

TEST_F(PlayerMovementTest, OnASlowerComputerHeWalksEvenly) {
    me.Movement().setMoveRadian(0);
    me.Movement().setMoveState(1);
    wait(1);
    for (const int pace : {32, 45, 48, 55}) {
        const float picture = 1.F / static_cast<float>(pace);
        for (int i = 0; i < pace; ++i) {
            const Vec2 before = placeOf(me);
            Director::catchUp(picture);
            if (i < 10) continue; // these still show steps of the former pace
            EXPECT_NEAR(placeOf(me).distanceTo(before), me.data.speed * picture, 0.5) << pace;
        }
    }
}

TEST_F(PlayerMovementTest, OnASlowerComputerOthersWalkEvenlyAndKeepUp) {
    Player& other = add(player(Enemy));
    constexpr float Speed = 200, PointTime = 0.1F;
    const auto onCircle = [](float time) { return Middle + Vec2::fromAngle(time) * Speed; };
    float time = 0, told = 0;
    for (const int pace : {20, 24, 40, 48, 58}) {
        for (int i = 0; i < 20 * pace; ++i) {
            const float picture = (i % 2 == 0 ? 0.97F : 1.03F) / static_cast<float>(pace);
            for (time += picture; told + PointTime <= time;)
                other.Movement().addTargetPosition(onCircle(told += PointTime));
            const Vec2 before = placeOf(other);
            Director::catchUp(picture);
            if (i < pace) continue; // these still show steps of the former pace
            EXPECT_NEAR(placeOf(other).distanceTo(before), Speed * picture, 0.4F * Speed * picture) << pace;
        }
        EXPECT_TRUE(near(placeOf(other), onCircle(time), 0.2F * Speed)) << pace;
    }
    // A slow link delivers many points at once.
    for (time += 3; told + PointTime <= time;) other.Movement().addTargetPosition(onCircle(told += PointTime));
    wait(1);
    EXPECT_TRUE(near(placeOf(other), onCircle(time), 0.2F * Speed));
}

TEST_F(PlayerMovementTest, TheServerHearsTheLastPointOfAWalkAndThatItEnded) {
    clearSent();
    me.Movement().setMoveState(1);
    wait(1);
    me.Movement().setMoveState(0);
    wait(0.5F);
    const auto moves = sent<CG_MOVE_POSITION>();
    ASSERT_GE(moves.size(), 9u);
    EXPECT_LE(moves.size(), 13u);
    const CG_MOVE_POSITION& last = moves[moves.size() - 2];
    EXPECT_TRUE(near({last.x, last.y}, placeOf(me)));
    EXPECT_TRUE(near({moves.back().x, moves.back().y}, {0, 0}));
}

TEST_F(PlayerMovementTest, OthersGlideFromPointToPointAndDontReturnAfterAResynchronisation) {
    Player& other = add(player(Enemy));
    frames(2);
    float widest = 0;
    Vec2 last = placeOf(other);
    for (int point = 1; point <= 10; ++point) {
        other.Movement().addTargetPosition(Middle + Vec2{20 * point, 0});
        for (int frame = 0; frame < 6; ++frame) {
            frames();
            widest = std::max(widest, placeOf(other).distanceTo(last));
            last = placeOf(other);
        }
    }
    EXPECT_LT(widest, 8);
    EXPECT_TRUE(near(last, Middle + Vec2{200, 0}, 8));

    other.Movement().addTargetPosition(Middle + Vec2{300, 0});
    const Vec2 elsewhere = Middle + Vec2{0, 100};
    other.setData(player(Enemy, elsewhere));
    wait(0.5F);
    EXPECT_TRUE(near(placeOf(other), elsewhere));
}

TEST_F(PlayerMovementTest, AFlashCrossesThinWallsButNeverEndsInOne) {
    me.Movement().setMoveRadian(0);
    addWall({Middle.x + 350, Middle.y - 100, 100, 200});
    frames(2);
    clearSent();
    me.Movement().flash();
    me.Movement().flash(); // ignored, as the first flash is under way
    ASSERT_EQ(sent<CG_FLASH>().size(), 1u);
    EXPECT_TRUE(near({sent<CG_FLASH>()[0].x, sent<CG_FLASH>()[0].y}, Middle + Vec2{320, 0}));

    addWall({Middle.x + 40, Middle.y - 100, 400, 200});
    wait(0.5F);
    clearSent();
    me.Movement().flash();
    ASSERT_EQ(sent<CG_FLASH>().size(), 1u);
    EXPECT_TRUE(near({sent<CG_FLASH>()[0].x, sent<CG_FLASH>()[0].y}, Middle));
}

TEST_F(PlayerMovementTest, AStepThatWasNotShownBeforeAnUnansweredFlashIsForgotten) {
    me.Movement().setMoveState(1);
    wait(1);
    me.Movement().flash();
    wait(0.3F);
    const float reached = placeOf(me).x;
    float back = reached;
    for (int frame = 0; frame < 90; ++frame) {
        frames();
        EXPECT_GE(placeOf(me).x, back);
        back = placeOf(me).x;
    }
}

TEST_F(PlayerMovementTest, WhoeverLandsStandsOnTheGroundAndHoldsHisGun) {
    Player& jumper = add(player(Enemy, Middle, 1500));
    wait(1);
    EXPECT_GT(jumper.scale(), 1);
    EXPECT_FALSE(jumper.Body().isVisible());

    const Vec2 landing = Middle + Vec2{100, 0};
    jumper.setData(player(Enemy, landing));
    jumper.Movement().downToGround();
    frames();
    EXPECT_TRUE(near(placeOf(jumper), landing));
    EXPECT_EQ(jumper.scale(), 1);
    EXPECT_EQ(jumper.parent(), &map().DynamicLayer());
    ASSERT_NE(jumper.Attack().Gun(), nullptr);
    EXPECT_TRUE(jumper.Attack().Gun()->isVisibleAll());
    EXPECT_FALSE(jumper.Attack().getWeapon(classic::PlayerAttack::Knife)->isVisible());
}

} // namespace
