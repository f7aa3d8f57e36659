#include "engine/Log.h"
#include "engine/physics/Physics.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_LauncherModule.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "tests/game/prefab/launcher/GunnerTest.h"

namespace {

using Fighters::addHero;
using Fighters::addMonster;
using Fighters::release;

constexpr int64_t MonsterId = -1;
constexpr int Sprout = 3100001, Toadstool = 3100002, SpittingSlime = 3100011, StoneSentry = 3100014, Bookworm = 3200005,
              Jailbird = 3200018;

class AbilityTest : public GunnerTest {
protected:
    // Runs `check` for each ability of each monster, on an empty field with that monster in the middle.
    void forEachAbility(const std::function<void(BrawlerPrefab&, const element::Abilities&)>& check) {
        for (const ModelEntry& entry : G_GameDebugData::Monster()) {
            for (const ElementData& data : entry.elementArray) {
                const auto* ability = data.As<element::Abilities>();
                if (!ability) continue;
                SCOPED_TRACE(fmt::format("monster {} ability {}", entry.id, ability->id));
                clearField();
                check(*addMonster(MonsterId, Middle, entry.id), *ability);
            }
        }
    }

    float firstShotRad() {
        EXPECT_TRUE(waitUntil([&] { return !bullets().empty(); }, 2));
        return bullets().at(0)->GetComponent<component::Move>()->rad;
    }
};

TEST_F(AbilityTest, EveryAbilityWarnsHitsAHeroWhoStandsStillAndEnds) {
    constexpr float TimeToReact = 0.45f;
    forEachAbility([&](BrawlerPrefab& monster, const element::Abilities& ability) {
        addHero(OwnUserId, Middle + Vec2{ability.id % 2 ? 200 : -200, 0});
        release(monster, ability.id, OwnUserId);
        wait(TimeToReact);
        EXPECT_TRUE(hits.empty());
        ASSERT_TRUE(waitUntil([&] { return !hits.empty(); }, 4));
        EXPECT_EQ(std::tuple(hits[0].hitBrawler, hits[0].shootBrawler, hits[0].powerId),
                  std::tuple(OwnUserId, MonsterId, Fighters::SkillIdBase + ability.id));
        EXPECT_TRUE(waitUntil(
            [&] { return bullets().empty() && !monster.Data().HasState(AllStateIndex::ReleaseAbilities); }, 9));
    });
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

TEST_F(AbilityTest, WhoLeavesTheMarkOfASwipeIsSafe) {
    const auto hitsAt = [this](Vec2 fromMark) {
        clearField();
        const auto hero = addHero(OwnUserId, Middle + Vec2{150, 0});
        release(*addMonster(MonsterId, Middle, StoneSentry), 10039, OwnUserId);
        wait(0.3f);
        const Node* mark = find("#warn_effect.png");
        if (!mark) return size_t{99};
        const Vec2 place = mark->parent()->position() + fromMark;
        hero->ResetPoint(place.x, place.y);
        wait(1.2f);
        return hits.size();
    };
    EXPECT_EQ(hitsAt({}), 1u);
    for (const Vec2 way : {Vec2{1, 1}, {-1, 1}, {1, -1}, {-1, -1}, {0, 1}, {0, -1}}) {
        constexpr float MarkAndBody = 120 + 50;
        EXPECT_EQ(hitsAt(way.normalized() * MarkAndBody), 0u) << way.x << "," << way.y;
    }
}

TEST_F(AbilityTest, EveryAbilityIsDrawn) {
    forEachAbility([&](BrawlerPrefab& monster, const element::Abilities& ability) {
        addHero(OwnUserId, Middle + Vec2{330, -120});
        release(monster, ability.id, OwnUserId);
        ASSERT_TRUE(waitUntil([&] { return !bullets().empty(); }, 2));
        wait(bullets()[0]->Key() == "ChopPrefab" ? 0.4f : 0.6f);
        picture(fmt::format("ability_{}", ability.id));
        EXPECT_EQ(standIns(), std::vector<std::string>{});
    });
}

TEST_F(AbilityTest, OnlyAnAbilityThatAimsAtItsLaunchFollowsAHeroWhoMovesDuringTheWindUp) {
    for (const auto& [model, abilityId, rad] : {std::tuple(Sprout, 10001, Pi / 2), std::tuple(3100005, 10001, 0.f)}) {
        clearField();
        const auto hero = addHero(OwnUserId, Middle + Vec2{300, -20});
        release(*addMonster(MonsterId, Middle, model), abilityId, OwnUserId);
        hero->ResetPoint(Middle.x, Middle.y + 300);
        EXPECT_NEAR(firstShotRad(), rad, 1e-4) << model;
    }
}

TEST_F(AbilityTest, TheReleasePointIsMirroredForATargetOnTheLeft) {
    addHero(OwnUserId, Middle + Vec2{-400, 75});
    release(*addMonster(MonsterId, Middle, Jailbird), 10067, OwnUserId);
    firstShotRad();
    EXPECT_TRUE(near(*bullets().at(1)->StartPoint(), Middle + Vec2{-30, 95}));
    EXPECT_NEAR(bullets().at(1)->GetComponent<component::Move>()->rad, Pi, 1e-4);
}

TEST_F(AbilityTest, EachReleaseFiresItsOwnAbilityOnceEvenAtNobody) {
    const auto monster = addMonster(MonsterId, Middle, Bookworm);
    release(*monster, 10010, 0);
    wait(0.1f);
    release(*monster, 10010, 0);
    wait(1);
    EXPECT_EQ(bullets().size(), 16u);
    for (const BaseBulletPrefab* bullet : bullets()) EXPECT_EQ(bullet->LauncherC()->launcherId, 10010);
}

TEST_F(AbilityTest, AMonsterKilledBeforeItsLaunchFiresNothing) {
    addHero(OwnUserId, Middle + Vec2{300, 0});
    for (const auto& [model, abilityId] : {std::pair(Toadstool, 10002), std::pair(SpittingSlime, 10051)}) {
        const auto monster = addMonster(-model, Middle, model);
        release(*monster, abilityId, OwnUserId);
        wait(0.25f);
        monster->Data().SetHp(0);
        EXPECT_FALSE(waitUntil([&] { return !bullets().empty(); }, 2)) << model;
    }
}

TEST_F(AbilityTest, ShotsOutliveShooterAndTargetAndLeaveNothingBehind) {
    const size_t entities = EntityManager::EntityCount();
    forEachAbility([&](BrawlerPrefab& monster, const element::Abilities& ability) {
        Weak<BrawlerPrefab> hero = addHero(OwnUserId, Middle + Vec2{300, 0});
        release(monster, ability.id, OwnUserId);
        ASSERT_TRUE(waitUntil([&] { return !bullets().empty(); }, 2));
        monster.Destroy();
        frames(10);
        hero->Destroy();
        EXPECT_TRUE(waitUntil([&] { return EntityManager::EntityCount() == entities; }, 9));
        EXPECT_EQ(Physics::bodyCount(), 0u);
        EXPECT_TRUE(waitUntil([] { return G_GameDefined::slots().PrefabRoot->children().empty(); }, 3));
    });
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

} // namespace
