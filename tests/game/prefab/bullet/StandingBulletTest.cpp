// Swings, fans, explosions, lava and strikes.
#include "engine/Sprite.h"
#include "engine/physics/Physics.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/bullet/BulletPrefab.h"
#include "game/prefab/bullet/ChopPrefab.h"
#include "game/prefab/bullet/ExplodeLauncher.h"
#include "game/prefab/bullet/ExplodePrefab.h"
#include "game/prefab/bullet/FixedBulletPrefab.h"
#include "game/prefab/bullet/SectorBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/utility/SceneRoots.h"
#include "tests/game/prefab/bullet/BulletTest.h"

namespace {

class StandingBulletTest : public BulletTest {
protected:
    static constexpr Vec2 Spot = Muzzle + Vec2{280, 0};

    // Sets off an explosion at the spot; afterwards it is on the map.
    void explode(const ExplodeData& data) {
        G_Utility::AddPrefabToRoot(ExplodeLauncher::Create(
            {.explode = data, .world = Spot, .contactInfo = gun->contactInfo, .visible = gun->visible}));
        frames();
    }

    // From the muzzle to the spot.
    Weak<FixedBulletPrefab> strike() {
        const auto bullet = FixedBulletPrefab::Create();
        bullet->SetStartPoint(Muzzle.x, Muzzle.y);
        bullet->SetEndPoint(Spot.x, Spot.y);
        bullet->SetLauncher(*gun);
        G_Utility::AddPrefabToRoot(bullet);
        return bullet;
    }

    int framesUntil(const std::function<bool()>& condition) {
        int count = 0;
        for (; !condition() && count < 300; ++count) frames();
        return count;
    }
};

TEST_F(StandingBulletTest, ASwingHitsAllOnTheSideItFacesThroughWalls) {
    target(-1, Muzzle + Vec2{100, 60});
    target(-2, Muzzle + Vec2{180, 60});
    target(-3, Muzzle + Vec2{-180, 60});
    addWall({Muzzle + Vec2{40, -100}, {10, 200}});
    for (const ComponentArray& components : {ComponentArray{}, ComponentArray{delay(0.1f)}}) {
        load({.elementArray = {element::Chop{.id = 37, .offset = {120, 50}, .size = Size{200, 40}}},
              .componentArray = components});
        for (const bool left : {false, true}) {
            const auto swing = fire<ChopPrefab>(left ? Pi : 0);
            wait(0.2f);
            EXPECT_EQ(findOfType<Sprite>()->isFlippedX(), left);
            wait(0.3f);
            EXPECT_FALSE(swing);
            EXPECT_EQ(std::exchange(hits, {}), (left ? Hits{-3} : Hits{-1, -2}));
        }
    }
}

TEST_F(StandingBulletTest, ASwingsLifeEndsItsHitsButNotItsPicture) {
    const auto latecomer = target(-1, {});
    target(-2, Muzzle + Vec2{-60, 0});
    element::Chop chop{.id = 37, .size = Size{200, 200}, .polygon = {{0, 0}, {100, -50}, {100, 50}}};
    load({.elementArray = {chop}, .componentArray = {life(2)}});
    const auto swing = fire<ChopPrefab>();
    frames(5);
    latecomer->setPosition(Muzzle + Vec2{60, 0});
    frames(5);
    EXPECT_TRUE(swing);
    EXPECT_EQ(hits, Hits{});

    chop.id = 128;
    load({.elementArray = {chop}, .componentArray = {life(2)}});
    fire<ChopPrefab>();
    wait(0.2f);
    EXPECT_EQ(hits, Hits{-1});
    EXPECT_TRUE(bullets().empty()) << "a picture without an end doesn't hold its swing";
}

TEST_F(StandingBulletTest, AFanGrowsToItsReachAndExplodesOnlyWhereItTouches) {
    target(-1, Muzzle + Vec2{150, 150});
    target(-2, Muzzle + Vec2{150, -60});
    target(-3, Muzzle + Vec2{260, 260});
    load({.elementArray = {element::SectorBullet{.id = 98, .radius = 300, .angle = 90, .speed = 600}},
          .componentArray = {{.type = G_COMPONENT_TYPES::THROUGH}},
          .explode = ExplodeData{.id = 100, .probability = 0}});
    const auto fan = fire<SectorBulletPrefab>();
    frames(15);
    EXPECT_EQ(hits, Hits{});
    EXPECT_TRUE(near(findOfType<BulletAnim>()->toWorld({}), Muzzle + Vec2::fromAngle(Pi / 4) * 150, 1));
    frames(7);
    picture("fan");
    EXPECT_TRUE(near(findOfType<ExplodePrefab>()->position(), Muzzle + Vec2{135, 135}, 25));
    EXPECT_NEAR(framesUntil([&] { return !fan; }), 10, 1);
    frames(10);
    EXPECT_EQ(hits, Hits{-1});
    EXPECT_TRUE(bullets().empty());
}

TEST_F(StandingBulletTest, WhatIsTouchedInTheLastStepIsStillHit) {
    target(-1, Muzzle + Vec2{305, 25});
    load({.elementArray = {element::SectorBullet{.radius = 300, .angle = 10, .speed = 1800}}});
    const auto fan = fire<SectorBulletPrefab>();
    wait(0.3f);
    EXPECT_EQ(hits, Hits{-1});
    EXPECT_FALSE(fan);

    // A stalled frame plays the blast's animation to its end.
    explode({.id = 100, .r = 60});
    step(1);
    frames();
    EXPECT_EQ(hits, (Hits{-1, -1}));
    EXPECT_TRUE(bullets().empty());
}

TEST_F(StandingBulletTest, AFansShieldStopsTheMonstersBulletsAlone) {
    load({.elementArray = {element::SectorBullet{.radius = 100, .angle = 90, .fixed = 100, .wall = true}},
          .componentArray = {life(60)}});
    fire<SectorBulletPrefab>();
    load({.range = 60, .speed = 600, .elementArray = {element::Bullet{.id = 1, .r = 5}}});
    fire<BulletPrefab>(Pi / 4);
    wait(0.2f);
    EXPECT_EQ(hits, Hits{});

    gun->contactInfo = BodyDefined::GetBodyInfo(BodyCategoryTypes::Enemy);
    fire<BulletPrefab>(Pi / 4);
    wait(1);
    EXPECT_EQ(hits, Hits{AWall});
    EXPECT_EQ(Physics::bodyCount(), 0u);
}

TEST_F(StandingBulletTest, AnExplosionHitsEachOnceAndEndsWithItsPictureOrItsLife) {
    target(-1, Spot + Vec2{60, 0});
    target(-2, Spot + Vec2{-60, 0});
    target(-3, Spot + Vec2{130, 0});
    const auto gone = [&] { return bullets().empty(); };
    explode({.id = 33, .r = 100, .duration = 100});
    EXPECT_NEAR(framesUntil(gone), 15, 1);
    EXPECT_EQ(std::exchange(hits, {}), (Hits{-1, -2}));

    gun->visible = false;
    explode({.id = 33, .size = Size{20, 20}, .offset = {130, 0}, .duration = 4});
    EXPECT_FALSE(findOfType<BulletAnim>()->isVisible());
    EXPECT_EQ(framesUntil(gone), 5);
    EXPECT_EQ(hits, Hits{-3});
}

TEST_F(StandingBulletTest, LavaHitsAtIntervalsForAsLongAsOneStays) {
    const auto walker = target(-1, Spot);
    explode({.id = 94, .model = ExplodeData::Magma, .r = 75, .spaceDt = 40, .duration = 200});
    const auto hit = [&] { return !std::exchange(hits, {}).empty(); };
    EXPECT_EQ(framesUntil(hit), 1);
    EXPECT_EQ(framesUntil(hit), 40);
    picture("lava");

    walker->setPosition({});
    frames(60);
    EXPECT_EQ(hits, Hits{});
    walker->setPosition(Spot);
    EXPECT_EQ(framesUntil(hit), 2);
    walker->Prefab()->Destroy();
    walker->Destroy();
    frames(100);
    EXPECT_EQ(hits, Hits{});
    EXPECT_TRUE(bullets().empty());
}

TEST_F(StandingBulletTest, AStrikeIsWarnedOfThenHitsAfterItsBodysDelay) {
    target(-1, Spot);
    target(-2, Muzzle);
    load({.elementArray = {element::FixedBullet{.id = 32, .r = 70, .bodyDelay = 0.3f},
                           element::Warn{.id = element::Warn::Circle, .showDelay = 0.2f, .duration = 60, .r = 150}},
          .componentArray = {delay(1), life(30)}});
    strike();
    wait(0.15f);
    EXPECT_FALSE(shown("#warn_effect.png"));
    wait(0.55f);
    EXPECT_NEAR(find("#warn_effect.png")->scale(), 0.75, 0.05);
    EXPECT_TRUE(near(find("#warn_effect.png")->worldBox().center(), Spot));
    wait(0.48f);
    picture("strike");
    frames(4);
    EXPECT_FALSE(shown("#warn_effect.png"));
    EXPECT_EQ(hits, Hits{});
    wait(0.4f);
    EXPECT_EQ(hits, Hits{-1});
    EXPECT_TRUE(bullets().empty());
    EXPECT_TRUE(findOfType<BulletAnim>()) << "the picture plays on";
    wait(2);
    EXPECT_FALSE(findOfType<BulletAnim>());
}

TEST_F(StandingBulletTest, AThrowArcsToTheSpotAndItsBlastComesAtTheLandingOrTheDelay) {
    target(-1, Spot);
    const element::Warn thrown{.id = element::Warn::Thrown, .model = 85, .speed = 500, .height = 50, .scale = 1};
    for (const auto& [seconds, blastFrame] : {std::pair{2.f, 35}, std::pair{0.4f, 25}}) {
        load({.elementArray = {element::FixedBullet{.id = 1, .r = 50}, thrown},
              .componentArray = {delay(seconds), life(20)}});
        strike();
        frames(17);
        EXPECT_TRUE(near(findOfType<BulletAnim>()->position(), lerp(Muzzle, Spot, 0.5f) + Vec2{0, 75}, 8));
        EXPECT_NEAR(17 + framesUntil([&] { return !std::exchange(hits, {}).empty(); }), blastFrame, 1);
        wait(0.5f);
        EXPECT_FALSE(findOfType<BulletAnim>()) << "the grenade and an endless blast go with the strike";
    }
}

} // namespace
