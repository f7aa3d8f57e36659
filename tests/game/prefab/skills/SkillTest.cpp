#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"

#include "engine/Audio.h"
#include "engine/Random.h"
#include "engine/physics/Physics.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_LauncherModule.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/map/info/MapLayout.h"
#include "tests/game/prefab/launcher/GunnerTest.h"
#include "varogame/Globe.h"

namespace {

using element::Skills;

constexpr int64_t CasterId = -1;

// The tests play each row of the monsters' catalog that names one of these skills.
const std::set<int> HoldsItsMonster{Skills::Missile, Skills::Claw, Skills::Meteors, Skills::Strikes};
const std::set<int> AimsAtTheHero{Skills::Missile,       Skills::Claw,       Skills::Meteors, Skills::ReturningAxe,
                                  Skills::SpinningStorm, Skills::Sickle,     Skills::YoYo,    Skills::ChasingSlime,
                                  Skills::Laser,         Skills::LockedBeam, Skills::Strikes, Skills::PullingStorm};
const std::set<int> All = [] {
    std::set<int> all{Skills::MissileRain, Skills::SelfDestruct, Skills::Healing,      Skills::Summon, Skills::Charge,
                      Skills::BlackHole,   Skills::Burrow,       Skills::GroundSpikes, Skills::Blink,  Skills::IceOrbs};
    all.insert(AimsAtTheHero.begin(), AimsAtTheHero.end());
    return all;
}();

struct RoomGame : TestGame {
    const MapLayout* MapInfo() const override { return &room; }
    MapLayout room{.size = {1334, 750}};
};

class SkillTest : public GunnerTest {
protected:
    using Check = std::function<void(BrawlerPrefab& monster, const element::Skills& skill)>;

    SkillTest() {
        const auto room = std::make_shared<RoomGame>();
        room->flyBullet = game->flyBullet;
        room->exposionBullet = game->exposionBullet;
        game = room;
        Globe::set<GameObject>(room);
    }

    // Runs `check` for each, on an empty field with that monster in the middle.
    void forEachSkill(const std::set<int>& skills, const Check& check) {
        for (const ModelEntry& entry : G_GameDebugData::Monster()) {
            for (const ElementData& data : entry.elementArray) {
                const auto* skill = data.As<element::Skills>();
                if (!skill || !skills.contains(skill->id)) continue;
                SCOPED_TRACE(fmt::format("monster {} skill {} launcher {}", entry.id, skill->id, skill->launcherId));
                clearField();
                check(*Fighters::addMonster(CasterId, Middle, entry.id), *skill);
            }
        }
    }

    // The radius of an attack that circles the monster; nothing for other attacks.
    static std::optional<float> ringRadius(int launcherId) {
        const ComponentArray& parts = G_LauncherModule::Require(launcherId).componentArray;
        const auto ring = std::ranges::find(parts, G_COMPONENT_TYPES::ANNULAR_LAUNCHER, &ComponentData::type);
        return ring == parts.end() ? std::nullopt : std::optional(ring->r);
    }

    // Where this attack can reach a hero.
    static Vec2 spotFor(const element::Skills& skill) {
        return Middle + Vec2{ringRadius(skill.launcherId).value_or(150), 0};
    }

    static bool isReleasing(const BrawlerPrefab& monster) {
        return monster.Data().HasState(AllStateIndex::ReleaseAbilities);
    }
};

TEST_F(SkillTest, EverySkillWarnsHitsAHeroWhoStandsStillAndEndsTwice) {
    constexpr float TimeToReact = 0.45f;
    forEachSkill(AimsAtTheHero, [&](BrawlerPrefab& monster, const element::Skills& skill) {
        Fighters::addHero(OwnUserId, spotFor(skill));
        for (int release = 0; release < 2; ++release) {
            hits.clear();
            Audio::clearHistory();
            Fighters::release(monster, skill.launcherId, OwnUserId);
            wait(TimeToReact);
            EXPECT_TRUE(hits.empty());
            ASSERT_TRUE(waitUntil([&] { return !hits.empty(); }, 4));
            EXPECT_EQ(std::tuple(hits[0].hitBrawler, hits[0].shootBrawler, hits[0].powerId),
                      std::tuple(OwnUserId, CasterId, Fighters::SkillIdBase + skill.launcherId));
            EXPECT_TRUE(waitUntil([&] { return bullets().empty() && !isReleasing(monster); }, 9));
            EXPECT_FALSE(Audio::history().empty());
        }
    });
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

TEST_F(SkillTest, WhatCirclesABossHitsWhoStandsOnItsWayAndNobodyInside) {
    constexpr int64_t Partner = 1002;
    constexpr int Clown = 3300004, Reaper = 3300010, Shaman = 3300013;
    for (const auto& [monsterId, launcherId] :
         {std::pair(Clown, 10036), {Reaper, 10064}, {Reaper, 10077}, {Shaman, 10119}}) {
        SCOPED_TRACE(launcherId);
        clearField();
        const float radius = ringRadius(launcherId).value();
        const auto monster = Fighters::addMonster(CasterId, Middle, monsterId);
        Fighters::addHero(OwnUserId, Middle + Vec2{0, 0.4f * radius});
        Fighters::addHero(Partner, Middle - Vec2{0, radius});
        Fighters::release(*monster, launcherId, OwnUserId);
        wait(6);
        EXPECT_EQ(hitsOn(OwnUserId), 0);
        EXPECT_GT(hitsOn(Partner), 0);
    }
}

TEST_F(SkillTest, WhoStandsClearOfTheMarkIsSafe) {
    constexpr int64_t Target = 1002;
    for (const auto& [monsterId, launcherId] : {std::pair(3300008, 10043), {3300007, 10048}}) {
        SCOPED_TRACE(launcherId);
        for (const Vec2 way : {Vec2{1, 1}, {-1, 1}, {1, -1}, {-1, -1}}) {
            clearField();
            const auto monster = Fighters::addMonster(CasterId, Middle, monsterId);
            const auto hero = Fighters::addHero(OwnUserId, Middle + Vec2{0, -300});
            Fighters::addHero(Target, Middle + Vec2{150, 0});
            Fighters::release(*monster, launcherId, Target);
            wait(0.52f);
            picture(fmt::format("mark_{}", launcherId));
            const Node* mark = find("#warn_effect.png");
            ASSERT_TRUE(mark);
            constexpr float Body = 55;
            const Rect box = mark->worldBox();
            const Vec2 beside = box.center() + way.normalized() * (box.width / 2 + Body);
            hero->GetComponent<component::Point>()->Set(G_GameDefined::slots().PrefabRoot->toLocal(beside));
            wait(1.5f);
            EXPECT_EQ(hitsOn(OwnUserId), 0) << way.x << "," << way.y;
        }
    }
}

TEST_F(SkillTest, AMonsterKilledInMidCastLeavesNothingBehind) {
    const size_t entities = EntityManager::EntityCount();
    forEachSkill(All, [&](BrawlerPrefab& monster, const element::Skills& skill) {
        const auto hero = Fighters::addHero(OwnUserId, Middle + Vec2{150, 0});
        Fighters::release(monster, skill.launcherId, OwnUserId);
        wait(0.7f);
        monster.Injured(1, 0);
        wait(0.5f);
        monster.Destroy();
        hero->Destroy();
        EXPECT_TRUE(waitUntil([&] { return EntityManager::EntityCount() == entities; }, 9));
        EXPECT_EQ(Physics::bodyCount(), 0u);
        EXPECT_TRUE(waitUntil([] { return G_GameDefined::slots().PrefabRoot->children().empty(); }, 3));
    });
}

TEST_F(SkillTest, AnAttackWhoseAnimationWasReplacedCanBeShownAgain) {
    forEachSkill(HoldsItsMonster, [&](BrawlerPrefab& monster, const element::Skills& skill) {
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

TEST_F(SkillTest, ARainFallsAllOverTheRoomAndForEveryPlayerAtTheSamePlaces) {
    forEachSkill({Skills::MissileRain}, [&](BrawlerPrefab& monster, const element::Skills& skill) {
        // Meanwhile each client draws other random numbers for its own effects.
        const auto rain = [&](int numbersDrawnAside) {
            constexpr int64_t Seed = 77;
            std::set<std::pair<float, float>> places;
            Fighters::release(monster, skill.launcherId, OwnUserId, Seed);
            for (int i = 0; i < 60 * 10; ++i) {
                for (int number = 0; number < numbersDrawnAside; ++number) Random::real();
                frames();
                for (const BaseBulletPrefab* bullet : bullets()) {
                    const Vec2 at = bullet->GetComponent<component::Point>()->Get();
                    EXPECT_TRUE(game->MapInfo()->MissileArea().contains(at));
                    places.emplace(at.x, at.y);
                }
            }
            return places;
        };
        const auto places = rain(0);
        EXPECT_EQ(std::ssize(places), skill.times);
        EXPECT_FALSE(isReleasing(monster));
        EXPECT_EQ(rain(3), places);
    });
}

TEST_F(SkillTest, AnExploderHitsWhoStaysNearAndIsGone) {
    int suicides = 0;
    scene().keep(EventManager::addEventListener<GameBrawlerSuicide>([&](const auto&) { ++suicides; }));
    forEachSkill({Skills::SelfDestruct}, [&](BrawlerPrefab& monster, const element::Skills& skill) {
        suicides = 0;
        Fighters::addHero(OwnUserId, Middle + Vec2{100, 0});
        for (int i = 0; i < 2; ++i) {
            Fighters::release(monster, skill.launcherId, OwnUserId);
            wait(0.4f);
        }
        EXPECT_TRUE(hits.empty());
        EXPECT_TRUE(waitUntil([&] { return monster.HasEnded(); }, 2));
        EXPECT_EQ(suicides, 1);
        EXPECT_EQ(hitsOn(OwnUserId), 1);
    });
}

TEST_F(SkillTest, AYoyoTurnsBackAtAWall) {
    const auto monster = Fighters::addMonster(CasterId, Middle, 3200024);
    const auto farthest = [&] {
        float distance = 0;
        Fighters::release(*monster, 10097, OwnUserId);
        EXPECT_TRUE(waitUntil(
            [&] {
                for (const auto* bullet : bullets())
                    distance = std::max(distance, bullet->GetComponent<component::Point>()->Get().x - Middle.x);
                return !isReleasing(*monster);
            },
            5));
        return distance;
    };
    EXPECT_EQ(farthest(), 0) << "there is nobody to aim at";
    Fighters::addHero(OwnUserId, Middle + Vec2{700, 0});
    const float whole = farthest();
    EXPECT_GT(whole, 450);
    addWall({Middle.x + 300, Middle.y - 50, 50, 200});
    EXPECT_NEAR(farthest(), 300, 30);
    EXPECT_NEAR(farthest(), 300, 30);
}

TEST_F(SkillTest, AnUnknownAttackLeavesItsMonsterAlone) {
    const auto monster = Fighters::addMonster(CasterId, Middle);
    Fighters::release(*monster, 999, OwnUserId);
    EXPECT_FALSE(isReleasing(*monster));
}

TEST_F(SkillTest, SicklesCallTheNextAttackOfALivingMonster) {
    std::vector<int> called;
    scene().keep(EventManager::addEventListener<GC_PLAYER_SHOOT>([&](const auto& shot) { called.push_back(shot.id); }));
    const auto monster = Fighters::addMonster(CasterId, Middle, 3300010);
    Fighters::release(*monster, 10064, OwnUserId);
    wait(1.3f);
    EXPECT_EQ(called, std::vector{2000039});
    Fighters::release(*monster, 10064, OwnUserId);
    wait(0.5f);
    monster->Data().SetHp(0);
    wait(1);
    EXPECT_EQ(called.size(), 1u);
}

TEST_F(SkillTest, AHealingMonsterStandsStillForAsLongAsItHeals) {
    const auto monster = Fighters::addMonster(CasterId, Middle, 3300015);
    const auto canWalk = [&] { return monster->GetComponent<component::Move>()->IsEnable(); };
    Fighters::release(*monster, 10116, OwnUserId);
    wait(5.9f);
    EXPECT_TRUE(!canWalk() && isReleasing(*monster));
    wait(0.2f);
    EXPECT_TRUE(canWalk() && !isReleasing(*monster));
}

TEST_F(SkillTest, ASummoningIsShownOnceAtATime) {
    const auto monster = Fighters::addMonster(CasterId, Middle, 3300006);
    for (int i = 0; i < 2; ++i) {
        Fighters::release(*monster, 10050, OwnUserId);
        wait(0.3f);
    }
    EXPECT_TRUE(heard("skill_show_13"));
    EXPECT_TRUE(isReleasing(*monster));
    wait(0.7f);
    EXPECT_FALSE(isReleasing(*monster));
}

TEST_F(SkillTest, AReindeerStandsBeforeItRuns) {
    const auto monster = Fighters::addMonster(CasterId, Middle, 3100021);
    const auto& moveC = *monster->GetComponent<component::Move>();
    monster->PushTempState(AllStateIndex::ReleaseAbilities);
    frames(2);
    EXPECT_FALSE(moveC.IsEnable());
    EXPECT_TRUE(waitUntil([&] { return moveC.IsEnable(); }, 1));
    EXPECT_TRUE(isReleasing(*monster));
}

} // namespace
