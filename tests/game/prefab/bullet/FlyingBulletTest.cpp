#include "engine/Sprite.h"
#include "engine/physics/Physics.h"
#include "game/esc/G_LauncherModule.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/bullet/BulletPrefab.h"
#include "game/prefab/bullet/ExplodePrefab.h"
#include "game/prefab/bullet/PrefabFactory.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "tests/game/prefab/bullet/BulletTest.h"

namespace {

using enum G_COMPONENT_TYPES;

// Flies 10 points a frame, for half a second.
BulletData shot(std::optional<ExplodeData> explode = {}, ComponentArray components = {}) {
    return {.type = G_ELEMENT_TYPES::Bullet,
            .range = 300,
            .speed = 600,
            .elementArray = {element::Bullet{.id = 1, .r = 10}},
            .componentArray = components,
            .explode = explode};
}

class FlyingBulletTest : public BulletTest {
protected:
    static constexpr int FollowUpId = 7777;

    FlyingBulletTest() {
        BulletData data = shot();
        data.elementArray = {element::Bullet{.id = 2, .r = 1}};
        G_LauncherModule::SetData({{.id = FollowUpId,
                                    .data = std::make_shared<BulletData>(data),
                                    .componentArray = {{.type = SPREAD_LAUNCHER, .number = 1}}}});
    }

    bool followUpFlies() const { return shown("#bullet_10003_1.png"); }
};

TEST_F(FlyingBulletTest, FliesItsRangeAndLeavesNothingBehind) {
    const size_t entities = EntityManager::EntityCount();
    load(shot(ExplodeData{.id = 1, .r = 50}));
    const auto bullet = fire<BulletPrefab>(Pi / 2);
    frames(10);
    EXPECT_TRUE(near(bullet->position(), Muzzle + Vec2{0, 100}, 0.5f));
    EXPECT_NEAR(bullet->rotation(), 270, 0.01);
    EXPECT_TRUE(shown("#bullet_10002_1.png"));

    ASSERT_TRUE(waitUntil([&] { return !bullet; }, 0.4f));
    frames();
    EXPECT_TRUE(near(findOfType<ExplodePrefab>()->position(), Muzzle + Vec2{0, 300}, 11));
    wait(0.5f);
    EXPECT_EQ(EntityManager::EntityCount(), entities);
    EXPECT_EQ(Physics::bodyCount(), 0u);
    EXPECT_EQ(pool.BulletFlySize(1) + pool.BulletExposionSize(1), 2u);
}

TEST_F(FlyingBulletTest, WallsStopItUnlessItPassesThemAndAPiercingOneHitsEachOnce) {
    target(-1, Muzzle + Vec2{80, 0});
    addWall({Muzzle + Vec2{150, -50}, {20, 100}});
    target(-2, Muzzle + Vec2{250, 0});
    target(7, Muzzle + Vec2{40, 0}, BodyCategoryTypes::Hero);
    const struct {
        bool pierces;
        int bitmaskType;
        Hits expected;
    } cases[]{{false, element::StoppedByWalls, {-1}},
              {true, element::StoppedByWalls, {-1, AWall}},
              {true, element::PassesWalls, {-1, -2}}};
    for (const auto& [pierces, bitmaskType, expected] : cases) {
        BulletData data = shot({}, pierces ? ComponentArray{{.type = THROUGH}} : ComponentArray{});
        data.elementArray[0].Edit<element::Bullet>()->bitmaskType = bitmaskType;
        load(data);
        fire<BulletPrefab>();
        wait(1);
        EXPECT_EQ(std::exchange(hits, {}), expected);
    }
}

TEST_F(FlyingBulletTest, WhenItExplodesAndWhenItFiresItsFollowUp) {
    target(-1, Muzzle + Vec2{-100, 0});
    const struct {
        const char* what;
        ExplodeData explode;
        bool hitsSomebody, explodes, followsUp;
    } cases[]{
        {"both, running out", {.id = 1, .next = FollowUpId}, false, true, true},
        {"both, hitting", {.id = 1, .next = FollowUpId}, true, true, false},
        {"at the end only, hitting", {.id = 1, .out = true}, true, false, false},
        {"at the end only, running out", {.id = 1, .out = true}, false, true, false},
        {"on contact only, running out", {.id = 1, .out = false, .next = FollowUpId}, false, false, true},
        {"no explosion", {.next = FollowUpId, .nextProbability = 100}, false, false, true},
        {"no chance", {.id = 1, .probability = 0, .next = FollowUpId, .nextProbability = 0}, false, false, false},
        {"an unknown follow-up", {.id = 1, .probability = 100, .next = 424242}, false, true, false},
        {"an explosion without a picture", {.id = 22}, false, true, false},
    };
    for (const auto& [what, explode, hitsSomebody, explodes, followsUp] : cases) {
        load(shot(explode));
        const auto bullet = fire<BulletPrefab>(hitsSomebody ? Pi : 0);
        ASSERT_TRUE(waitUntil([&] { return !bullet; }, 1));
        frames(2);
        EXPECT_EQ(findOfType<ExplodePrefab>() != nullptr, explodes) << what;
        EXPECT_EQ(followUpFlies(), followsUp) << what;
        EXPECT_TRUE(waitUntil([&] { return bullets().empty(); }, 1)) << what;
    }
}

TEST_F(FlyingBulletTest, WhatTheGunHasGrownReplacesTheData) {
    load(shot(ExplodeData{.id = 1, .next = FollowUpId}));
    gun->range = 100;
    gun->skillBullet = ElementArray{element::Bullet{.id = 89, .r = 10}};
    gun->growExplode = std::make_shared<ExplodeData>(ExplodeData{.id = 2});
    const auto bullet = fire<BulletPrefab>();
    EXPECT_EQ(bullet->Range(), 100);
    frames();
    EXPECT_TRUE(shown("#bullet_10006b_1.png"));

    // A bullet in flight sees a change to its record, and keeps the record when the gun drops it.
    gun->growExplode->hitType = 2;
    gun->growExplode = nullptr;
    ASSERT_TRUE(waitUntil([&] { return !bullet; }, 0.3f));
    EXPECT_EQ(findOfType<BulletAnim>()->Id(), 2);
    EXPECT_EQ(findOfType<ExplodePrefab>()->GetComponent<component::Bullet>()->hitType, 2);
    EXPECT_FALSE(followUpFlies());
}

TEST_F(FlyingBulletTest, ADelayedOneWaitsUnseenBehindItsWarningAndTrail) {
    target(-1, Muzzle);
    BulletData data = shot({}, {delay(0.6f), life(6), {.type = THROUGH}});
    data.elementArray.push_back(element::Warn{.id = element::Warn::Line, .duration = 30, .w = 200, .h = 20});
    data.elementArray.push_back(element::Warn{.id = element::Warn::Circle, .duration = 30, .r = 40});
    data.elementArray.push_back(element::Tail{.id = 31});
    load(data);
    const auto bullet = fire<BulletPrefab>(Pi / 2);
    frames(20);
    picture("line_warning");
    const Rect bar = find("#pb_rect_white.png")->worldBox();
    EXPECT_TRUE(near(bar.origin(), Muzzle - Vec2{10, 0}));
    EXPECT_NEAR(bar.height, 200, 0.01);
    EXPECT_TRUE(near(find("#warn_effect.png")->worldBox().center(), Muzzle));
    EXPECT_EQ(findOfType<BulletAnim>()->position(), Muzzle);
    EXPECT_EQ(bullet->position(), Muzzle);
    EXPECT_EQ(hits, Hits{});

    frames(13);
    EXPECT_FALSE(shown("#pb_rect_white.png"));
    EXPECT_FALSE(findOfType<BulletAnim>()) << "the trail is over, the bullet not yet shown";
    frames(7);
    EXPECT_EQ(hits, Hits{-1});
    EXPECT_TRUE(bullet) << "its life counts from the show";
    frames(6);
    EXPECT_FALSE(bullet);
}

TEST_F(FlyingBulletTest, AChaserFollowsItsTargetOrFliesStraight) {
    target(OwnUserId, Muzzle + Vec2{0, 200}, BodyCategoryTypes::Hero);
    load(shot({}, {{.type = CHASER}}));
    const auto chasing = fire<BulletPrefab>();
    gun->attackTargetId = 55;
    const auto straight = fire<BulletPrefab>();
    frames(10);
    EXPECT_GT(chasing->position().y, Muzzle.y + 50);
    EXPECT_EQ(straight->position().y, Muzzle.y);
}

TEST_F(FlyingBulletTest, ASplittingOneFiresAsItFlies) {
    load(shot({}, {{.type = TIM_FISSION, .id = FollowUpId, .space = 0.2f}}));
    fire<BulletPrefab>(Pi / 2);
    wait(0.48f);
    EXPECT_EQ(findAll("#bullet_10003_1.png").size(), 2u);
}

TEST_F(FlyingBulletTest, AWallIsMetOnTheGroundBelowAlsoByWhatItSplitsInto) {
    constexpr Vec2 Hands{0, 60};
    gun->world = EntityManager::Make<component::Point>(Muzzle - Hands);
    gun->offset = Hands;
    addWall({Muzzle - Vec2{100, 25}, {1000, 200}});
    load(shot({}, {{.type = TIM_FISSION, .id = FollowUpId, .space = 0.2f}}));
    fire<BulletPrefab>();
    wait(0.48f);
    EXPECT_EQ(findAll("#bullet_10003_1.png").size(), 2u);
    EXPECT_EQ(hits, Hits{});
}

TEST_F(FlyingBulletTest, AnUprightOneFacesItsWayAndAHiddenShootersIsNotDrawn) {
    BulletData data = shot();
    gun->visible = false;
    load(data);
    target(-1, Muzzle + Vec2{0, 50});
    fire<BulletPrefab>(Pi / 2);
    EXPECT_FALSE(findOfType<BulletAnim>());
    wait(0.2f);
    EXPECT_EQ(hits, Hits{-1});

    data.elementArray = {element::BulletB{.id = 36, .size = {10, 10}}};
    load(data);
    const auto bullet = fire<BulletPrefab>(-0.5f);
    frames();
    EXPECT_EQ(bullet->rotation(), 0);
    EXPECT_TRUE(findOfType<Sprite>()->isFlippedX());
    bullet->GetComponent<component::Move>()->rad = Pi;
    frames();
    EXPECT_FALSE(findOfType<Sprite>()->isFlippedX());
}

TEST_F(FlyingBulletTest, ABodyGrowsAsItsDataSays) {
    target(-1, Muzzle + Vec2{50, 50});
    target(-2, Muzzle + Vec2{250, 50});
    BulletData data = shot();
    data.elementArray[0].Edit<element::Bullet>()->bodyScale = {.delay = 0.2f, .duration = 0.1f, .scale = 4};
    load(data);
    fire<BulletPrefab>();
    wait(1);
    EXPECT_EQ(hits, Hits{-2});
}

TEST_F(FlyingBulletTest, FaultyDataLeavesNoBulletBehind) {
    EXPECT_FALSE(PrefabFactory::CreateBulletPrefab(static_cast<G_COMPONENT_TYPES>(14)));
    EXPECT_TRUE(logged("PrefabFactory.CreateBulletPrefab(type) fail! type: 14"));

    BulletData data = shot();
    data.elementArray = {element::Explode{}, element::SectorBullet{}};
    load(data);
    const auto bullet = fire<BulletPrefab>();
    frames();
    EXPECT_FALSE(bullet);
}

TEST_F(FlyingBulletTest, SixHundredFlyOnTheSamePicturesVolleyAfterVolley) {
    load(shot());
    for (int volley = 0; volley < 2; ++volley) {
        for (int i = 0; i < 600; ++i) fire<BulletPrefab>(static_cast<float>(i));
        wait(0.6f);
        EXPECT_EQ(pool.BulletFlySize(1), 600u);
    }
}

} // namespace
