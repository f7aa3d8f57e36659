#include "app/manager/EventManager.h"
#include "engine/Log.h"
#include "game/prefab/body/Body.h"
#include "game/prefab/brawler/data/BaseSkill.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/utility/SceneRoots.h"
#include "tests/game/prefab/launcher/GunnerTest.h"
#include "varogame/Globe.h"

namespace {

class BulletHitTest : public GunnerTest {
protected:
    // Fires to the right from (0, 30), the height of a monster's middle, and reaches 600.
    component::Launcher& gun(std::string_view behaviour = "", std::string_view spread = R"("number": 1)") {
        return addLauncher({0, 30}, fmt::format(R"({{"id": 7, "componentArray": [{{"type": 71, {}}}],
            "data": {{"type": 4, "range": 600, "speed": 900, "componentArray": [{}], "explode": {{"id": 1, "out": false}},
            "elementArray": [{{"type": 4, "id": 1, "r": 10, "offset": {{"x": 0, "y": 0}}}}]}}}})",
                                                spread, behaviour));
    }

    void shoot(component::Launcher& launcherC) {
        fire(launcherC);
        wait(1.5f);
    }
};

TEST_F(BulletHitTest, APlainBulletEndsInTheFirstMonsterAndAPiercingOneAtTheWall) {
    Fighters::addHero(7, {100, 10});
    Fighters::addMonster(-1, {200, 0});
    Fighters::addMonster(-2, {300, 0});
    addWall({380, 0, 40, 60});
    Fighters::addMonster(-3, {500, 0});

    component::Launcher& plain = gun();
    plain.powerId = 5;
    plain.hitType = 2;
    plain.buffType.id = 66;
    shoot(plain);
    ASSERT_EQ(hits.size(), 1u);
    const Debug_Hit& hit = hits[0];
    EXPECT_EQ(std::tuple(hit.hitBrawler, hit.shootBrawler, hit.launcher, hit.powerId, hit.hitType, hit.buffType,
                         hit.distance),
              std::tuple(-1, OwnUserId, 7, 5, 2, 66, 0));

    component::Launcher& piercing = gun(R"({"type": 44})");
    std::vector<uint32_t> touched;
    piercing.contactCallFunc = [&](const ContactRecord& record) { touched.push_back(record.bodyCategory); };
    shoot(piercing);
    EXPECT_EQ(std::tuple(hitsOn(-1), hitsOn(-2), hitsOn(-3)), std::tuple(2, 1, 0));
    EXPECT_EQ(touched, (std::vector{BodyCategoryTypes::Enemy, BodyCategoryTypes::Enemy, BodyCategoryTypes::Wall}));
}

TEST_F(BulletHitTest, AVolleyHitsEachMonsterOnceWhileItIsAmongTheLastFive) {
    Fighters::addMonster(-1, {300, 0});
    Fighters::addMonster(-2, {400, 0});
    component::Launcher& launcherC = gun("", R"("number": 3, "rad": 0.01, "group": true)");
    shoot(launcherC);
    EXPECT_EQ(std::pair(hitsOn(-1), hitsOn(-2)), std::pair(1, 1));

    hits.clear();
    for (int i = 0; i < 7; ++i) fire(launcherC);
    wait(1.5f);
    EXPECT_EQ(hitsOn(-1), 5);
}

TEST_F(BulletHitTest, AMonsterThatHasLeftTheRosterIsNotHit) {
    struct EmptyRoster : TestGame {
        bool HasBrawler(int64_t) const override { return false; }
    };
    Globe::set<GameObject>(std::make_shared<EmptyRoster>());
    Fighters::addMonster(-1, {200, 0});
    shoot(gun());
    EXPECT_TRUE(hits.empty());
}

TEST_F(BulletHitTest, AShieldSwallowsTheBulletInAnExplosionOfItsOwn) {
    const auto owner = spawn();
    owner->AddComponent<component::SwallowBullet>(9);
    const auto shield = BaseDynamicBody::Create();
    shield->AddCircle(BodyCategoryTypes::Wall, BodyCollisionTypes::Wall, 30);
    shield->SetPrefab(owner.get(), BodyDefined::PrefabType::Shield);
    shield->setPosition({200, 30});
    shield->Enable();
    G_Utility::AddBodyToRoot(shield);
    Fighters::addMonster(-1, {300, 0});
    std::vector<int> explosions;
    game->exposionBullet = [&](int id) { return explosions.push_back(id), nullptr; };

    shoot(gun());
    EXPECT_EQ(explosions, std::vector{9});
    EXPECT_TRUE(hits.empty());
}

TEST_F(BulletHitTest, ADamageAreaMarksTheHitsInItsBand) {
    struct Case {
        float left, right, x;
        int buffType, distance;
    };
    const Case cases[] = {{0.3f, 0, 400, 0, 0},    {0.3f, 0, 450, 55, 1}, {0, 0.5f, 250, 55, 0}, {0, 0.5f, 350, 0, 0},
                          {0.5f, 0.6f, 400, 0, 1}, {0, 1, 590, 55, 0},    {0, 0, 300, 0, 0}};
    for (const Case& c : cases) {
        clearField();
        Fighters::addMonster(-1, {c.x, 0});
        shoot(gun(fmt::format(R"({{"type": 52, "left": {}, "right": {}, "id": 55}})", c.left, c.right)));
        ASSERT_EQ(hits.size(), 1u);
        EXPECT_EQ(std::pair(hits[0].buffType, hits[0].distance), std::pair(c.buffType, c.distance)) << c.x;
    }
}

TEST_F(BulletHitTest, EachEntryOfABuffListIsAHitOfItsOwnByItsChance) {
    Fighters::addMonster(-1, {60, 0});
    component::Launcher& launcherC = gun();
    launcherC.buffType.list = {
        {}, {.id = 45, .hitType = 1, .probability = 40}, {.id = 46, .hitType = 1, .probability = 0}};
    for (int i = 0; i < 200; ++i) fire(launcherC);
    wait(0.5f);
    std::map<std::pair<int, int>, int> counts;
    for (const Debug_Hit& hit : hits) ++counts[{hit.hitType, hit.buffType}];
    EXPECT_EQ(counts.size(), 2u);
    EXPECT_EQ((counts[{0, 0}]), 200);
    EXPECT_NEAR((counts[{1, 45}]), 80, 25);
}

TEST_F(BulletHitTest, ABounceIsAPlainShotAtTheNextMonsterThatBouncesNoFurther) {
    Fighters::addMonster(-1, {200, 0});
    Fighters::addMonster(-2, {200, 300});
    Fighters::addMonster(-3, {400, 400});
    component::Launcher& launcherC = gun(R"({"type": 45, "range": 500})");
    launcherC.powerId = 5;
    shoot(launcherC);
    ASSERT_EQ(hits.size(), 2u);
    EXPECT_EQ(std::tuple(hits[1].hitBrawler, hits[1].shootBrawler, hits[1].launcher, hits[1].powerId),
              std::tuple(-2, OwnUserId, 7, 0));

    hits.clear();
    shoot(gun(R"({"type": 45, "range": 299})"));
    EXPECT_EQ(hits.size(), 1u);
}

TEST_F(BulletHitTest, UnderLifeStealEachHitSendsAnOrbHome) {
    const auto hero = Fighters::addHero(OwnUserId, {0, 0}, DungeonGun::Bats);
    Fighters::addMonster(-1, {400, 0});
    std::vector<int64_t> arrivals;
    const Connection listener = EventManager::addEventListener<event::BloodSuckingEffect>(
        [&](const event::BloodSuckingEffect& arrival) { arrivals.push_back(arrival.userId); });
    shoot(gun());
    EXPECT_TRUE(arrivals.empty());

    hero->Data().GetSkill().SetHitEffect(1);
    shoot(gun());
    EXPECT_EQ(arrivals, std::vector{OwnUserId});
    EXPECT_TRUE(EntityManager::GetComponentArray<component::Chaser>().empty());
}

} // namespace
