#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Log.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/bullet/FixedBulletPrefab.h"
#include "tests/game/prefab/launcher/GunnerTest.h"

namespace {

using LauncherSystemTest = GunnerTest;
using component::Launcher;

constexpr std::string_view Flying = R"({"type": 4, "range": 600, "speed": 300,
    "elementArray": [{"type": 4, "id": 1, "r": 10, "offset": {"x": 0, "y": 0}}]})";
constexpr std::string_view Strike = R"({"type": 5, "componentArray": [{"type": 16, "duration": 5}],
    "elementArray": [{"type": 5, "id": 33, "r": 50, "bodyDelay": 0, "offset": {"x": 0, "y": 0}}]})";
constexpr std::string_view OneLine = R"({"type": 72, "lineArray": [{"space": 0, "lineCount": 1, "rad": 0}]})";

std::string row(std::string_view pattern, std::string_view data = Flying) {
    return fmt::format(R"({{"id": 7, "componentArray": [{}], "data": {}}})", pattern, data);
}

Vec2 pointOf(const BaseBulletPrefab* bullet) { return bullet->GetComponent<component::Point>()->Get(); }

TEST_F(LauncherSystemTest, PatternsPlaceAndTurnTheirBullets) {
    struct Shot {
        Vec2 at;
        float rad;
    };
    struct Case {
        std::string_view pattern;
        std::vector<Shot> shots;
    };
    // The origin is (100, 210), the aim straight up, and the muzzle at (100, 250).
    const float up = Pi / 2;
    const Vec2 muzzle{100, 250};
    const Case cases[] = {
        {R"({"type": 71, "number": 1, "rad": 1, "offsetRad": 0.3})", {{muzzle, up}}},
        {R"({"type": 71, "number": 3, "rad": 1, "offsetRad": 0.1})",
         {{muzzle, up - 0.6f}, {muzzle, up - 0.1f}, {muzzle, up + 0.4f}}},
        {R"({"type": 71, "number": 3, "rad": 0, "start": 30, "offsetRad": 0.1})",
         {{{100, 280}, up}, {{100, 220}, up + Pi}, {{100, 280}, up + 2 * Pi}}},
        {R"({"type": 72, "lineArray": [{"lineCount": 0}, {"lineCount": 1, "rad": 0.5}]})", {{muzzle, up + 0.5f}}},
        {R"({"type": 72, "lineArray": [{"space": 20, "lineCount": 3}]})",
         {{{120, 250}, up}, {muzzle, up}, {{80, 250}, up}}},
        {R"({"type": 75, "rad": 0.5, "r": 50, "number": 3})", {{{150, 210}, 0}, {{100, 260}, 0}, {{50, 210}, 0}}},
        {R"({"type": 75, "rad": 1, "r": 50, "number": 1})", {{{150, 210}, 0}}},
        {R"({"type": 76, "angle": 90, "number": 1})", {}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.pattern);
        clearField();
        Launcher& launcherC = addLauncher({100, 200}, row(c.pattern));
        launcherC.offset = {0, 10};
        launcherC.muzzle = 40;
        launcherC.rad = up;
        fire(launcherC);
        const auto made = bullets();
        ASSERT_EQ(made.size(), c.shots.size());
        for (size_t i = 0; i < made.size(); ++i) {
            EXPECT_TRUE(near(pointOf(made[i]), c.shots[i].at));
            EXPECT_NEAR(made[i]->GetComponent<component::Move>()->rad, c.shots[i].rad, 1e-4);
        }
        EXPECT_EQ(launcherC.state, Launcher::Firing);
        frames();
        EXPECT_EQ(launcherC.state, Launcher::Idle);
        EXPECT_EQ(bullets().size(), made.size());
    }
    EXPECT_TRUE(logged("CreateLine(entity) fail! lineCount: 0"));
    EXPECT_TRUE(sent<CG_PLAYER_SHOOT>().empty());
}

TEST_F(LauncherSystemTest, ARingFollowsItsOwnerEvenIfItsBulletsBringAnOrbitOfTheirOwn) {
    Launcher& launcherC =
        addLauncher({100, 200}, row(R"({"type": 75, "rad": 0.5, "r": 80, "number": 2})", R"({"type": 4, "speed": 300,
        "componentArray": [{"type": 50, "r": 5}], "elementArray": [{"type": 4, "id": 1, "r": 10, "offset": {"x": 0, "y": 0}}]})"));
    fire(launcherC);
    launcherC.world->Set({500, 300});
    frames(7);
    const auto& volleys = launcherC.Entity()->Get<component::AnnularLauncher>()->bulletArray;
    ASSERT_EQ(volleys.size(), 1u);
    ASSERT_EQ(volleys[0].size(), 2u);
    EXPECT_NEAR(pointOf(volleys[0][0].get()).distanceTo({500, 300}), 80, 0.01);
    EXPECT_TRUE(near(lerp(pointOf(volleys[0][0].get()), pointOf(volleys[0][1].get()), 0.5f), {500, 300}));
    EXPECT_FALSE(logged("fail!"));
}

TEST_F(LauncherSystemTest, StrikesLandAtTheOwnerAtATargetOrInAFan) {
    Launcher& single = addLauncher({100, 200}, row(R"({"type": 70})", Strike));
    fire(single);
    single.targetPos = {7, 8};
    fire(single);
    Launcher& fan =
        addLauncher({100, 200}, row(R"({"type": 70, "moveType": 1, "spreadCount": 2, "spreadAngle": 180})", Strike));
    fan.throwDistance = 60;
    fire(fan);

    const std::pair<Vec2, Vec2> expected[] = {
        {{100, 200}, {100, 200}}, {{7, 8}, {100, 200}}, {{100, 200}, {100, 140}}, {{100, 200}, {100, 260}}};
    const auto made = bullets();
    ASSERT_EQ(made.size(), std::size(expected));
    for (size_t i = 0; i < made.size(); ++i) {
        EXPECT_TRUE(near(*made[i]->StartPoint(), expected[i].first)) << i;
        EXPECT_TRUE(near(pointOf(made[i]), expected[i].second)) << i;
    }
}

TEST_F(LauncherSystemTest, EveryKindOfShotHitsWhatStandsInItsWayAndEnds) {
    const std::string rows[] = {
        row(OneLine),
        row(R"({"type": 70, "moveType": 1})", Strike),
        row("", R"({"type": 7, "elementArray": [{"type": 7, "id": 37, "size": {"w": 200, "h": 100}}]})"),
        row("", R"({"type": 14, "elementArray": [{"type": 14, "explode": {"id": 33, "r": 150}}]})"),
        row(R"({"type": 76, "angle": 60, "number": 3, "group": true})", R"({"type": 35,
            "elementArray": [{"type": 35, "id": 98, "radius": 200, "angle": 20, "speed": 600, "fixed": 20}]})"),
    };
    for (const std::string& text : rows) {
        SCOPED_TRACE(text);
        clearField();
        Fighters::addMonster(-1, Middle + Vec2{120, -30});
        Fighters::addMonster(-2, Middle + Vec2{-250, -30});
        Launcher& launcherC = addLauncher(Middle, text);
        launcherC.muzzle = 40;
        launcherC.throwDistance = 120;
        fire(launcherC);
        wait(2);
        EXPECT_EQ(hitsOn(-1), 1);
        EXPECT_EQ(hitsOn(-2), 0);
        EXPECT_TRUE(bullets().empty());
    }
}

TEST_F(LauncherSystemTest, RepeatedLaunchesComeInTheirUpdates) {
    struct Case {
        float delay;
        int times;
        std::vector<int> updates;
        int idleAfter;
    };
    const Case cases[] = {{0.5f, 3, {1, 6, 10}, 10}, {0, 3, {1, 3, 4}, 4}, {0.5f, 1, {1}, 2}, {0.5f, 0, {1}, 2}};
    for (const Case& c : cases) {
        clearField();
        Launcher& launcherC =
            addLauncher({}, row(fmt::format(R"({{"type": 73, "delay": {}, "times": {}}})", c.delay, c.times)));
        std::vector<int> updates;
        int update = 0;
        launcherC.OnLauncheBulletCallBack = [&] { updates.push_back(update); };
        launcherC.state = Launcher::Requested;
        for (update = 1; update < 20; ++update) {
            step(0.125f);
            EXPECT_EQ(launcherC.state == Launcher::Idle, update >= c.idleAfter) << update;
        }
        EXPECT_EQ(updates, c.updates);
    }
}

TEST_F(LauncherSystemTest, AGunWithItsOwnIntervalReportsEachShot) {
    Launcher& launcherC = addLauncher({100, 100}, row(OneLine));
    EntityManager::AddComponent<component::AttackEveryTime>(*launcherC.Entity());
    launcherC.gunId = 10002;
    launcherC.rad = 1;
    launcherC.aimTarget = {30, 40};
    fire(launcherC);
    fire(launcherC);
    launcherC.rad = 0;
    fire(launcherC);
    // Another player's shot at a point.
    launcherC.targetPos = {100, 0};
    fire(launcherC);

    std::vector<std::tuple<float, int, float, float>> reports;
    for (const auto& shot : sent<CG_PLAYER_SHOOT>()) reports.emplace_back(shot.radian, shot.id, shot.x, shot.y);
    EXPECT_EQ(reports, (decltype(reports){{0, 10002, 30, 40}, {1, 10002, 0, 0}, {2 * Pi, 10002, 0, 0}}));
    EXPECT_FLOAT_EQ(bullets().back()->GetComponent<component::Move>()->rad, -Pi / 2);
}

TEST_F(LauncherSystemTest, TheCatalogueIndexesByIdAndKeepsWhatLeavesTheList) {
    using namespace G_LauncherModule;
    const auto water = Get(1)->data, glove = Get(9)->data;
    SetData({{.id = 900, .data = water}, {.id = 900, .data = glove}});
    EXPECT_EQ(Get(900)->data, glove);
    Data() = {{.id = 901, .data = water}};
    EXPECT_FALSE(Get(901));
    EXPECT_TRUE(logged("[LauncherModule] Get(901) fail !"));
    Reload();
    EXPECT_TRUE(Get(901) && Get(900) && Get(1));
    Init();
    EXPECT_FALSE(Get(900));
}

TEST_F(LauncherSystemTest, SearchesFindTheNearestLivingEnemyAndAimAtItsBody) {
    using namespace G_LauncherModule;
    const auto& hero = *Fighters::addHero(OwnUserId, {0, 0})->GetComponent<component::Brawler>();
    Fighters::addHero(7, {10, 0});
    Fighters::addMonster(-1, {20, 0})->Data().SetHp(0);
    Fighters::addMonster(-2, {30, 0})->Data().SetState(AllStateIndex::DelayShow, true);
    const auto& nearest = *Fighters::addMonster(-3, {100, 0})->GetComponent<component::Brawler>();
    Fighters::addMonster(-4, {0, 100});

    EXPECT_EQ(NearAttackTarget(hero), &nearest);
    EXPECT_EQ(NearAttackTarget(hero, 100), &nearest);
    EXPECT_FALSE(NearAttackTarget(hero, 99.9f));
    EXPECT_FLOAT_EQ(*NearAttackTargetRad(hero), std::atan2(30.f, 100.f));
    EXPECT_EQ(FindNearOtherTarget(nearest, 142)->userId, -4);
    EXPECT_FALSE(FindNearOtherTarget(nearest, 141));

    const auto toTheDead = FindAttackTargetRad(hero, -1, {20, 70});
    EXPECT_FLOAT_EQ(toTheDead->rad, -Pi / 2);
    EXPECT_FLOAT_EQ(toTheDead->distance, 40);
    EXPECT_FALSE(FindAttackTargetRad(hero, 0));
    EXPECT_FALSE(FindAttackTargetRad(hero, -99));

    nearest.Entity()->Get<component::Slot>()->Each(G_ELEMENT_TYPES::Brawler, [](component::Element& skin) {
        skin.data.Edit<element::Brawler>()->modelType = element::Brawler::ParachuteModel;
    });
    EXPECT_EQ(NearAttackTarget(hero), &nearest);
    EXPECT_FALSE(NearAttackTargetRad(hero));
}

TEST_F(LauncherSystemTest, AChaserIsToldOnceWhenNearAndStopsAtItsGoalAtAnyFrameRate) {
    for (const float dt : {1 / 60.f, 1 / 30.f, 1 / 17.f}) {
        const auto goal = spawn({500, 0});
        const auto chaser = spawn();
        auto& moveC = chaser->AddComponent<component::Move>();
        moveC.speed = 1200;
        auto& chaserC = chaser->AddComponent<component::Chaser>();
        std::string calls;
        chaserC.targetPointC = &goal->point();
        chaserC.nearRange = 200;
        chaserC.callFuncNear = [&] { calls += "near "; };
        chaserC.callFuncEnd = [&] { calls += "end"; };
        step(dt);
        goal->point().Set({20, -430});
        goal->Destroy();
        step(dt, 60);
        EXPECT_EQ(calls, "near end") << dt;
        EXPECT_FALSE(moveC.IsEnable());
        EXPECT_LE(chaser->point().Get().distanceTo({20, -400}), 1200 * dt - 10);
    }
}

TEST_F(LauncherSystemTest, AChaserWithoutATargetEndsAndFliesOn) {
    const auto chaser = spawn();
    chaser->AddComponent<component::Move>().speed = 60;
    int ends = 0;
    chaser->AddComponent<component::Chaser>().callFuncEnd = [&] { ++ends; };
    frames(10);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(near(chaser->point().Get(), {10, 0}));
}

} // namespace
