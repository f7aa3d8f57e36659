#include "engine/physics/Physics.h"
#include "game/catalogue/GameDebugData.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/skills/BearClawSkillElement.h"
#include "game/prefab/skills/MissileSkillElement.h"
#include "tests/game/launcher/ShootingTest.h"

namespace {

constexpr int64_t CasterId = -1;

// Each row of the monsters' catalogue that names one of these is played.
const std::set<int> Skills{MissileSkillElement::SkillId, BearClawSkillElement::SkillId};

class SkillTest : public ShootingTest {
protected:
    using Check = std::function<void(BrawlerPrefab& monster, const element::Skills& skill)>;

    // Runs `check` for each, on an empty field with that monster in the middle.
    void forEachSkill(const Check& check) {
        for (const ModelEntry& entry : G_GameDebugData::Monster()) {
            for (const ElementData& data : entry.elementArray) {
                const auto* skill = data.As<element::Skills>();
                if (!skill || !Skills.contains(skill->id)) continue;
                SCOPED_TRACE(fmt::format("monster {} skill {} launcher {}", entry.id, skill->id, skill->launcherId));
                clearField();
                check(*Fighters::addMonster(CasterId, Middle, entry.id), *skill);
            }
        }
    }

    static bool isReleasing(const BrawlerPrefab& monster) {
        return monster.Data().HasState(AllStateIndex::ReleaseAbilities);
    }
};

TEST_F(SkillTest, EverySkillWarnsHitsAHeroWhoStandsStillAndEndsTwice) {
    constexpr float TimeToReact = 0.45f;
    forEachSkill([&](BrawlerPrefab& monster, const element::Skills& skill) {
        Fighters::addHero(OwnUserId, Middle + Vec2{150, 0});
        for (int release = 0; release < 2; ++release) {
            hits.clear();
            Fighters::release(monster, skill.launcherId, OwnUserId);
            wait(TimeToReact);
            EXPECT_TRUE(hits.empty());
            ASSERT_TRUE(waitUntil([&] { return !hits.empty(); }, 4));
            EXPECT_EQ(std::tuple(hits[0].hitBrawler, hits[0].shootBrawler, hits[0].powerId),
                      std::tuple(OwnUserId, CasterId, Fighters::SkillIdBase + skill.launcherId));
            EXPECT_TRUE(waitUntil([&] { return bullets().empty() && !isReleasing(monster); }, 9));
        }
    });
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

TEST_F(SkillTest, AMonsterKilledInMidCastLeavesNothingBehind) {
    const size_t entities = EntityManager::EntityCount();
    forEachSkill([&](BrawlerPrefab& monster, const element::Skills& skill) {
        const auto hero = Fighters::addHero(OwnUserId, Middle + Vec2{150, 0});
        Fighters::release(monster, skill.launcherId, OwnUserId);
        wait(0.7f);
        monster.Data().SetHp(0);
        wait(0.5f);
        monster.Destroy();
        hero->Destroy();
        EXPECT_TRUE(waitUntil([&] { return EntityManager::EntityCount() == entities; }, 9));
        EXPECT_EQ(Physics::bodyCount(), 0u);
        EXPECT_TRUE(waitUntil([] { return G_GameDefined::slots().PrefabRoot->children().empty(); }, 3));
    });
}

TEST_F(SkillTest, AnAttackWhoseAnimationWasReplacedCanBeShownAgain) {
    forEachSkill([&](BrawlerPrefab& monster, const element::Skills& skill) {
        Fighters::addHero(OwnUserId, Middle + Vec2{150, 0});
        Fighters::release(monster, skill.launcherId, OwnUserId);
        frames(5);
        BrawlerBaseModel::Of(monster.Entity())->PlayAnimation("await", true);
        EXPECT_TRUE(isReleasing(monster));
        ASSERT_TRUE(waitUntil([&] { return !hits.empty(); }, 4));
        hits.clear();
        Fighters::release(monster, skill.launcherId, OwnUserId);
        EXPECT_TRUE(waitUntil([&] { return !hits.empty() && !isReleasing(monster); }, 4));
    });
}

} // namespace
