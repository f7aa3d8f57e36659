// The attacks that pull, burrow, blink, guard and sweep.
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/esc/G_LauncherModule.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "tests/game/prefab/launcher/GunnerTest.h"

namespace {

constexpr int64_t BossId = -5, AllyId = -6, PartnerId = 1002;

class CastTest : public GunnerTest {
protected:
    std::shared_ptr<BrawlerPrefab> addBoss(int modelId) { return Fighters::addMonster(BossId, Middle, modelId); }

    static void release(BrawlerPrefab& boss, int launcherId, Vec2 point = {}, int64_t target = OwnUserId) {
        boss.ReleaseAbilities({.userId = boss.Data().Id(),
                               .tarUserId = target,
                               .id = Fighters::SkillIdBase + launcherId,
                               .x = point.x,
                               .y = point.y});
    }
    static bool isReleasing(const BrawlerPrefab& boss) { return boss.Data().HasState(AllStateIndex::ReleaseAbilities); }
    static float pullOn(const BrawlerPrefab& brawler) {
        const auto* pullC = brawler.GetComponent<component::BlackHole>();
        return pullC ? pullC->speed : 0;
    }
    static Vec2 placeOf(const BrawlerPrefab& brawler) { return brawler.GetComponent<component::Point>()->Get(); }
};

TEST_F(CastTest, ABlackHolePullsTheOtherSideAndHurtsWhoIsInside) {
    const auto boss = addBoss(3300010);
    const auto ally = Fighters::addMonster(AllyId, Middle + Vec2{0, 200});
    const auto hero = Fighters::addHero(OwnUserId, Middle + Vec2{250, 0});
    const auto partner = Fighters::addHero(PartnerId, Middle + Vec2{1200, 40});
    release(*boss, 10072);
    wait(0.5f);
    EXPECT_EQ(pullOn(*hero), 0);
    wait(0.2f);
    EXPECT_NEAR(pullOn(*hero), 40 / 0.75f, 0.01f);
    EXPECT_EQ(pullOn(*partner), 40);
    EXPECT_EQ(pullOn(*ally) + pullOn(*boss), 0);
    EXPECT_GE(hitsOn(OwnUserId), 1);
    EXPECT_EQ(hitsOn(PartnerId), 0);

    wait(0.5f);
    EXPECT_FALSE(isReleasing(*boss));
    release(*boss, 10072);
    frames(2);
    EXPECT_FALSE(isReleasing(*boss)) << "a release that is dropped must not hold the monster";
    wait(4);
    EXPECT_EQ(pullOn(*hero) + pullOn(*partner), 0);
    hits.clear();
    wait(1);
    EXPECT_TRUE(hits.empty());
}

TEST_F(CastTest, ABurrowerComesUpWhereTheServerSaysAndHurtsOnce) {
    const auto boss = addBoss(3200020);
    const Vec2 there = Middle + Vec2{300, 100};
    Fighters::addHero(OwnUserId, there);
    const auto meetsAnybody = [&] {
        const auto* hero = EntityManager::GetBrawlerEntity(OwnUserId)->Get<component::Brawler>();
        return boss->isVisible() || G_LauncherModule::NearAttackTarget(*hero, 2000);
    };
    EXPECT_TRUE(meetsAnybody());
    release(*boss, 10085, there);
    wait(1.7f);
    EXPECT_EQ(placeOf(*boss), Middle);
    EXPECT_FALSE(meetsAnybody());
    wait(0.5f);
    EXPECT_EQ(placeOf(*boss), there);
    EXPECT_TRUE(hits.empty());
    EXPECT_FALSE(meetsAnybody());
    wait(1);
    EXPECT_TRUE(meetsAnybody());
    EXPECT_EQ(hitsOn(OwnUserId), 1);
    EXPECT_FALSE(isReleasing(*boss));
}

TEST_F(CastTest, AFissureRunsToItsTargetAndStopsAtAWall) {
    const auto boss = addBoss(3200025);
    const auto hero = Fighters::addHero(OwnUserId, Middle + Vec2{-460, 0});
    const auto farthest = [&] {
        float reach = 0;
        release(*boss, 10096);
        for (int i = 0; i < 60 * 5; ++i) {
            frames();
            for (const BaseBulletPrefab* spike : bullets()) {
                reach = std::max(reach, Middle.x - spike->GetComponent<component::Point>()->x);
            }
        }
        return reach;
    };
    EXPECT_NEAR(farthest(), 100 + 10 * 120, 20);
    EXPECT_EQ(hitsOn(OwnUserId), 1);
    EXPECT_FALSE(isReleasing(*boss));
    addWall({Middle.x - 400, Middle.y - 200, 100, 400});
    EXPECT_LT(farthest(), 500);

    hero->Destroy();
    frames();
    release(*boss, 10096);
    EXPECT_FALSE(isReleasing(*boss)) << "there is nobody to aim at";
}

TEST_F(CastTest, AnIceStormDragsEverybodyUntilItBursts) {
    const auto boss = addBoss(3300011);
    const auto hero = Fighters::addHero(OwnUserId, Middle + Vec2{300, 0});
    release(*boss, 10071);
    wait(3.2f);
    EXPECT_NEAR(pullOn(*hero), 65 / 0.75f, 0.01f);
    EXPECT_TRUE(hits.empty());
    release(*boss, 10071);
    frames(2);
    EXPECT_TRUE(isReleasing(*boss)) << "the storm holds its monster";
    wait(0.3f);
    EXPECT_EQ(pullOn(*hero), 0);
    EXPECT_TRUE(waitUntil([&] { return !isReleasing(*boss); }, 1));
}

TEST_F(CastTest, ABlinkMovesTheMonsterOnceWhateverIsReleasedMeanwhile) {
    const auto boss = addBoss(3300013);
    const Vec2 there = Middle + Vec2{-200, 50};
    release(*boss, 10118, there);
    wait(0.5f);
    release(*boss, 10118, Middle + Vec2{300, 0});
    wait(0.6f);
    EXPECT_EQ(placeOf(*boss), Middle);
    wait(0.3f);
    EXPECT_EQ(placeOf(*boss), there);
    wait(0.5f);
    EXPECT_TRUE(isReleasing(*boss));
    wait(0.3f);
    EXPECT_FALSE(isReleasing(*boss));
    wait(2);
    EXPECT_EQ(placeOf(*boss), there);
}

TEST_F(CastTest, IceBallsGuardTheirMonsterForAWhile) {
    const auto boss = addBoss(3300013);
    Fighters::addHero(OwnUserId, Middle + Vec2{180, 0});
    release(*boss, 10119);
    wait(1);
    EXPECT_FALSE(isReleasing(*boss));
    EXPECT_EQ(bullets().size(), 3u);
    EXPECT_TRUE(waitUntil([&] { return !hits.empty(); }, 5));
    EXPECT_EQ(hits.at(0).buffType, 700011);
    release(*boss, 10119);
    wait(1);
    EXPECT_EQ(bullets().size(), 6u);
    boss->Injured(1, 0);
    EXPECT_TRUE(waitUntil([&] { return bullets().empty(); }, 0.5f));
}

TEST_F(CastTest, ALaserTurnsTowardsItsTargetThroughWalls) {
    const auto boss = addBoss(3300012);
    const auto hero = Fighters::addHero(OwnUserId, Middle + Vec2{400, 90});
    addWall({Middle.x + 200, Middle.y - 200, 20, 600});
    release(*boss, 10070);
    wait(0.8f);
    EXPECT_TRUE(hits.empty());
    wait(0.2f);
    EXPECT_EQ(hitsOn(OwnUserId), 1);
    wait(0.7f);
    EXPECT_EQ(hitsOn(OwnUserId), 2);

    // The laser would need a quarter of a turn, at 21 degrees a second.
    hero->GetComponent<component::Point>()->Set(Middle + Vec2{0, 500});
    wait(0.2f);
    hits.clear();
    wait(1.2f);
    EXPECT_TRUE(hits.empty());
    EXPECT_TRUE(waitUntil([&] { return !isReleasing(*boss); }, 2));
}

TEST_F(CastTest, ALockedBeamHurtsUntilItsTargetGetsAway) {
    const auto boss = addBoss(3200021);
    const auto hero = Fighters::addHero(OwnUserId, Middle + Vec2{-300, 0});
    release(*boss, 10079);
    wait(1.3f);
    EXPECT_TRUE(hits.empty());
    wait(0.2f);
    EXPECT_EQ(hitsOn(OwnUserId), 1);
    hero->GetComponent<component::Point>()->Set(Middle + Vec2{-490, 0});
    frames();
    EXPECT_TRUE(logged("[LockLineSkillElement] 中断施法(超出最大施法范围)"));
    wait(0.4f);
    EXPECT_FALSE(isReleasing(*boss));
    EXPECT_EQ(hitsOn(OwnUserId), 1);
}

} // namespace
