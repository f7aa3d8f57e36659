#include "game/esc/system/MoveSystem.h"

#include "app/messages_cn/move/MoveMessages.h"
#include "game/ControllerMessages.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/system/FollowSystem.h"
#include "game/esc/system/MainAutoPathSystem.h"
#include "game/esc/system/MoveToSystem.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/MatchTest.h"
#include "varogame/MVC.h"

namespace {

using namespace component;

// Frames of an eighth of a second at 80 points a second: steps of exactly 10.
class MoveSystemTest : public MatchTest {
protected:
    MoveSystemTest() {
        systems.Add<MoveToSystem>();
        systems.Add<MoveSystem>(20);
        move.speed = 80;
    }

    void steps(int count = 1) { step(0.125f, count); }
    Vec2 at() const { return mover->point().Get(); }
    BlackHole& pullTo(Vec2 centre, float speed) {
        auto& hole = mover->AddComponent<BlackHole>();
        hole.point = EntityManager::Make<Point>(centre);
        hole.speed = speed;
        return hole;
    }

    std::shared_ptr<TestPrefab> mover = spawn();
    Move& move = mover->AddComponent<Move>();
};

TEST_F(MoveSystemTest, ThePositionGoesOutEveryTwentiethUpdateIfItsWholePointsChanged) {
    mover->AddComponent<SendPosition>();
    move.speed = Move::RunningOnTheSpot;
    game->level = 3;
    const auto reportsAfterMovingTo = [&](float x) {
        mover->point().x = x;
        steps(20);
        return sent<CG_MOVE_POSITION>().size();
    };

    mover->point().x = 10.2f;
    steps(19);
    EXPECT_TRUE(link.sent().empty());
    steps();
    EXPECT_EQ(reportsAfterMovingTo(10.7f), 1u);
    ASSERT_EQ(reportsAfterMovingTo(11.1f), 2u);
    EXPECT_EQ(sent<CG_MOVE_POSITION>().back().x, 11.1f);
    EXPECT_EQ(sent<CG_MOVE_POSITION>().back().levelId, 3);

    game->type = G_GameDefined::GameTypes::S_Sports;
    ASSERT_EQ(reportsAfterMovingTo(50), 3u);
    EXPECT_EQ(sent<CG_MOVE_POSITION>().back().levelId, 0);
    mover->GetComponent<SendPosition>()->Disable();
    EXPECT_EQ(reportsAfterMovingTo(90), 3u);
}

TEST_F(MoveSystemTest, AHeroSlidesAlongWallsByItsWholeStepUnlessHeWalksStraightAtThem) {
    mover->AddComponent<MoveContact>();
    addWall({22, -200, 100, 400});
    addWall({-200, 200, 400, 100});
    addWall({-500, 0, 100, 100});
    const struct {
        Vec2 from;
        float rad;
        Vec2 to;
    } cases[] = {
        {{0, 0}, 0, {0, 0}},
        {{0, 0}, 0.1f, {0, 0}},
        {{0, 0}, 0.25f, {0, 10}},
        {{-100, 165}, Pi / 2, {-100, 165}},
        {{0, 0}, Pi / 4, {0, 10}},
        {{0, 0}, Pi, {-10, 0}},
        {{0, 168}, Pi / 4, {0, 168}},
        {{-90, 168}, 0.6f * Pi, {-100, 168}},
        {{-375, -35}, 0.75f * Pi, {-385, -35}}, // exactly onto a corner
        {{-450, 30}, 0, {-440, 30}},            // out of a wall
    };
    for (const auto& [from, rad, to] : cases) {
        mover->point().Set(from);
        move.rad = rad;
        steps();
        EXPECT_TRUE(near(at(), to)) << rad;
    }
}

TEST_F(MoveSystemTest, NoPullDragsAHeroIntoAWall) {
    mover->AddComponent<MoveContact>();
    addWall({22, -1000, 100, 2000});
    pullTo({500, 0}, 80);
    for (const float speed : {80.f, 0.f}) {
        move.speed = speed;
        steps(10);
        EXPECT_TRUE(near(at(), {})) << speed;
    }
}

TEST_F(MoveSystemTest, APullDragsAlongTheWallWhoeverWalksStraightAtIt) {
    mover->AddComponent<MoveContact>();
    addWall({22, -1000, 100, 2000});
    pullTo({0, 500}, 40);
    steps(2);
    EXPECT_TRUE(near(at(), {0, 10}));
}

TEST_F(MoveSystemTest, APullEndsNearTheCentre) {
    move.speed = 0;
    pullTo({0, 100}, 80).radius = 110;
    steps(20);
    EXPECT_TRUE(near(at(), {0, 70}));
}

TEST_F(MoveSystemTest, AnOrbitFollowsItsOwner) {
    const auto centre = spawn({100, 100});
    auto& ring = mover->AddComponent<Annular>();
    mover->AddComponent<BlackHole>();
    steps();
    EXPECT_TRUE(near(at(), {10, 0})) << "without a centre it flies straight";

    ring.pointC = &centre->point();
    ring.c = 40;
    ring.r = 50;
    ring.offset = {0, 5};
    ring.moveRadOffset = 0.5f;
    steps();
    EXPECT_TRUE(near(at(), {100, 155}));
    EXPECT_NEAR(move.rad, 0, 1e-5);
    centre->point().x = 300;
    steps(5);
    EXPECT_TRUE(near(at(), {250, 105}));
}

TEST_F(MoveSystemTest, StagesOfSpeedHandOverTheirVelocity) {
    mover->AddComponent<UniformSpeed>().array = {{.v = 0, .a = 64, .duration = 0.25f}, {.a = -64, .duration = 0.125f}};
    steps(2);
    EXPECT_TRUE(near(at(), {1 + 2, 0}));
    steps(3);
    EXPECT_TRUE(near(at(), {3 + 3, 0}));
    EXPECT_EQ(move.speed, 8);
}

TEST_F(MoveSystemTest, TheRangeEndsOnceAndMayRemoveTheEntity) {
    auto& range = mover->AddComponent<OutRange>();
    range.range = 30;
    auto& line = mover->AddComponent<RevertLine>();
    line.range = line.distance = 30;
    line.callFunc = [](Entity&) { ADD_FAILURE() << "ended twice"; };
    std::vector<float> ends;
    range.callFunc = [&] {
        ends.push_back(at().x);
        mover->Destroy();
    };
    steps(6);
    EXPECT_EQ(ends, std::vector{30.f});
}

TEST_F(MoveSystemTest, ABoomerangPausesAtItsFirstTurnOnly) {
    auto& line = mover->AddComponent<RevertLine>();
    line.distance = 20;
    line.range = 50;
    line.delay = 0.25f;
    int turns = 0;
    line.revertCallFunc = [&] { ++turns; };
    line.callFunc = [](Entity& entity) { entity.DisableAllComponents(); };

    std::vector<long> path;
    for (int i = 0; i < 8; ++i) {
        steps();
        path.push_back(std::lround(at().x));
    }

    EXPECT_EQ(path, (std::vector<long>{10, 20, 20, 20, 10, 0, 10, 10}));
    EXPECT_EQ(turns, 2);
}

TEST_F(MoveSystemTest, AWalkerVisitsItsWaypointsAndStops) {
    auto& line = mover->AddComponent<MoveToLine>();
    line.Append(at(), {15, 0});
    line.Append(at(), {15, -20});
    EXPECT_FALSE(line.Append(at(), {15, -20}));

    steps(2);
    EXPECT_EQ(at(), Vec2(15, 0));
    steps();
    EXPECT_NEAR(move.rad, 1.5f * Pi, 1e-5);
    steps(2);
    EXPECT_EQ(at(), Vec2(15, -20));
    EXPECT_EQ(move.speed, 0);
    EXPECT_FALSE(line.IsEnable());
}

TEST_F(MoveSystemTest, APartnerRunsOnTheSpotForFiveUpdates) {
    auto& line = mover->AddComponent<MoveToLine>();
    line.delayMax = 5;
    line.normal = false;
    line.Append(at(), {20, 0});
    steps();
    EXPECT_TRUE(near(at(), {12, 0}));
    steps(5);
    EXPECT_EQ(move.speed, Move::RunningOnTheSpot);
    steps();
    EXPECT_EQ(move.speed, 0);
    EXPECT_EQ(at(), Vec2(20, 0));
}

TEST_F(MoveSystemTest, APositionThatComesDuringThePauseIsWalkedTo) {
    auto& line = mover->AddComponent<MoveToLine>();
    line.delayMax = 5;
    line.Append(at(), {10, 0});
    steps(2);

    line.Append(at(), {10, 100});
    move.speed = 80;
    steps(30);

    EXPECT_EQ(at(), Vec2(10, 100));
}

TEST_F(MoveSystemTest, TheCameraGlidesToTheFollowedAndThenCentresIt) {
    const auto& slots = G_GameDefined::slots();
    move.speed = 0;
    mover->point().Set({1000, 400});
    G_Utility::SetScale(0.5f);
    auto& follow = mover->AddComponent<FollowTarget>();
    follow.start = Vec2{700, 400};

    step(0.05f);
    EXPECT_TRUE(near(slots.RootPoint, Director::center() - Vec2{425, 200}));
    EXPECT_TRUE(near(slots.AirRoot->position(), Director::center() - Vec2{1000, 400}));
    step(1, 2); // long frames don't overshoot

    EXPECT_FALSE(follow.start);
    EXPECT_TRUE(near(slots.PrefabRoot->toWorld(at()), Director::center()));
    EXPECT_TRUE(near(slots.RoofRoot->toWorld(at()), Director::center()));
    EXPECT_TRUE(near(G_Utility::FollowCameraRect().center(), at()));
}

TEST_F(MoveSystemTest, TheAutoPathPushesTheStickUntilItIsDisabled) {
    systems.Add<MainAutoPathSystem>();
    move.speed = 0;
    mover->AddComponent<Brawler>().userId = OwnUserId;
    std::vector<controller::MoveStickUpdate> posts;
    const Connection stick = MVC::receive<controller::MoveStickUpdate>(
        G_GameDefined::MsgHead::Controller, [&](const controller::MoveStickUpdate& post) { posts.push_back(post); });
    steps();
    mover->point().Set({900, 650}); // in the open
    auto& path = mover->AddComponent<AutoPath>();
    path.target = Vec2{900, 600};

    steps();
    path.Disable();
    steps(3);

    ASSERT_EQ(posts.size(), 2u);
    EXPECT_EQ(posts[0].point, Vec2(0, -50));
    EXPECT_NEAR(posts[0].rad, 1.5f * Pi, 1e-5);
    EXPECT_EQ(posts[1].point, Vec2());
    EXPECT_EQ(mover->GetComponent<AutoPath>(), nullptr);
}

TEST_F(MoveSystemTest, RoofsHideWhoIsNotUnderTheSame) {
    const auto under = [](std::map<int, int> roofs) {
        const auto collector = EntityManager::Make<TriggerCollector>();
        collector->roofLength = static_cast<int>(roofs.size());
        collector->roof = std::move(roofs);
        return collector;
    };
    EXPECT_TRUE(FollowSystem::RoofInView(*under({}), *under({})));
    EXPECT_FALSE(FollowSystem::RoofInView(*under({}), *under({{1, 1}})));
    EXPECT_FALSE(FollowSystem::RoofInView(*under({{1, 1}}), *under({})));
    EXPECT_TRUE(FollowSystem::RoofInView(*under({{1, 1}, {2, 1}}), *under({{2, 1}})));
}

} // namespace
