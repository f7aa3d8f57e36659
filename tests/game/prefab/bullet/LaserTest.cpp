#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/brawler/BrawlerFactory.h"
#include "game/prefab/bullet/LaserPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/utility/SceneRoots.h"
#include "tests/game/prefab/bullet/BulletTest.h"

namespace {

class LaserTest : public BulletTest {
protected:
    static constexpr int LauncherId = 10001;
    static constexpr int SkillId = 77;

    LaserTest() {
        BrawlerSource source;
        source.userId = gun->brawlerId = -5;
        source.modelId = 3100001;
        source.hp = source.maxHp = 100;
        source.x = Muzzle.x;
        source.y = Muzzle.y;
        source.skills = {{.skillId = SkillId, .skillType = LauncherId}};
        monster = BrawlerFactory::CreateEnemy(source);
        G_Utility::AddPrefabToRoot(monster);
        gun->launcherId = LauncherId;
        scene().keep(
            EventManager::addEventListener<Debug_Hit>([this](const Debug_Hit& hit) { reports.push_back(hit); }));
        wait(1);
    }

    // 400 long, turning a degree an update.
    Weak<LaserPrefab> beam(int updates = 200) {
        load({.elementArray = {element::Laser{.w = 400, .h = 20, .speedRad = 1}}, .componentArray = {life(updates)}});
        const auto laser = LaserPrefab::Create();
        laser->SetLauncher(*gun);
        laser->SetPos(Muzzle.x, Muzzle.y);
        G_Utility::AddPrefabToRoot(laser);
        return laser;
    }

    void head(float degrees) { monster->GetComponent<component::Move>()->rad = toRadians(degrees); }
    static const Node& light(const LaserPrefab& laser) { return *laser.children()[0]->children()[0]; }

    std::shared_ptr<BrawlerPrefab> monster;
    std::vector<Debug_Hit> reports;
};

TEST_F(LaserTest, ReportsTheOwnPlayerAloneEveryFortyUpdates) {
    const Vec2 way = Vec2::fromAngle(toRadians(30));
    const auto own = target(OwnUserId, Muzzle + way * 300, BodyCategoryTypes::Hero);
    target(7, Muzzle + way * 200, BodyCategoryTypes::Hero);
    head(30);
    const auto laser = beam();
    frames(41);
    picture("laser");
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].hitBrawler, OwnUserId);
    EXPECT_EQ(reports[0].shootBrawler, -5);
    EXPECT_EQ(reports[0].powerId, SkillId);
    frames();
    EXPECT_EQ(reports.size(), 2u);

    own->setPosition(Muzzle + way * 480);
    frames(160);
    EXPECT_EQ(reports.size(), 2u);
    EXPECT_EQ(hits, Hits{});
    EXPECT_FALSE(laser);
}

TEST_F(LaserTest, TurnsTheShortWayAndIsSeenWhereItHurts) {
    head(5);
    const auto laser = beam();
    head(340);
    frames(15);
    EXPECT_NEAR(std::remainder(light(*laser).rotation(), 360), 10, 0.01);
    frames(15);
    EXPECT_NEAR(std::remainder(light(*laser).rotation(), 360), 20, 0.01);

    head(0);
    monster->ResetPoint(Muzzle.x, Muzzle.y + 100);
    wait(2);
    const Rect drawn = light(*laser).children()[0]->children()[0]->worldBox();
    EXPECT_NEAR(drawn.right(), Muzzle.x + 400, 1);
    EXPECT_NEAR(drawn.center().y, Muzzle.y + 100, 1);
}

TEST_F(LaserTest, StartsInFrontOfTheShooterWhetherOrNotItsLauncherHasMirroredTheOffset) {
    for (const auto& [heading, offset, start] : {std::tuple(0, 30, 30), {180, 30, -30}, {180, -30, -30}}) {
        head(heading);
        gun->offset = {offset, 90};
        EXPECT_TRUE(near(light(*beam()).toWorld({}), Muzzle + Vec2{start, 90})) << heading << " " << offset;
    }
}

TEST_F(LaserTest, OutlivesItsShooterButNeedsOneToBegin) {
    const auto own = target(OwnUserId, {}, BodyCategoryTypes::Hero);
    head(0);
    const auto laser = beam();
    frames();
    std::exchange(monster, nullptr)->Destroy();
    const auto orphan = beam();
    frames(3);
    EXPECT_FALSE(orphan);

    own->setPosition(Muzzle + Vec2{200, 0});
    frames(3);
    EXPECT_TRUE(laser);
    EXPECT_EQ(reports.size(), 1u);
}

} // namespace
