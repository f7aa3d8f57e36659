#include "engine/physics/Physics.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/esc/system/ContactSystem.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/body/HitBrawlerData.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/MatchTest.h"

namespace {

namespace Category = BodyCategoryTypes;
namespace Mask = BodyCollisionTypes;

class BodyTest : public MatchTest {
protected:
    // Notes its contacts as "+name" and "-name".
    template <class T>
    std::shared_ptr<T> watch(std::shared_ptr<T> body, const std::string& name) {
        body->RegisterContactCallFunc([this, name](BodyDefined::CollisionTypes type, Body&, const ContactData&) {
            heard += (type == BodyDefined::CollisionTypes::Begin ? "+" : "-") + name;
        });
        G_Utility::AddBodyToRoot(body);
        return body;
    }
    std::shared_ptr<BaseDynamicBody> disc(const std::string& name, uint32_t category, uint32_t mask) {
        const auto body = BaseDynamicBody::Create();
        body->AddCircle(category, mask, 10);
        return watch(body, name);
    }
    std::string next() {
        frames();
        return std::exchange(heard, {});
    }

    ContactSystem& contacts = systems.Add<ContactSystem>();
    std::string heard;
};

TEST_F(BodyTest, EachKindOfBulletMeetsItsOwnTargets) {
    const BodyInfo hero = *BodyDefined::GetBodyInfo(Category::Hero);
    const BodyInfo monster = *BodyDefined::GetBodyInfo(Category::Enemy);
    const BodyInfo opponent = *BodyDefined::GetBattleBodyInfo(Category::Enemy);
    const std::map<uint32_t, uint32_t> targets{{Category::Wall, Mask::Wall},
                                               {Category::Rivers, Mask::Rivers},
                                               {hero.brawlerCategory, hero.brawlerContact},
                                               {monster.brawlerCategory, monster.brawlerContact},
                                               {Category::HeroWall, Mask::HeroWall},
                                               {Category::EnemyBullet, Mask::EnemyBullet}};
    const auto met = [&](uint32_t category, uint32_t mask) {
        uint32_t categories = 0;
        for (const auto& [other, otherMask] : targets) {
            if (PhysicsFilter{category, mask}.meets({other, otherMask})) categories |= other;
        }
        return categories;
    };
    using namespace BodyCategoryTypes;
    EXPECT_EQ(met(hero.bulletCategory, hero.bulletContact), Wall | Enemy);
    EXPECT_EQ(met(hero.bulletCategoryNonWall, hero.bulletContactNonWall), Enemy);
    EXPECT_EQ(met(monster.bulletCategory, monster.bulletContact), Wall | Hero | HeroWall);
    EXPECT_EQ(met(monster.bulletCategoryNonWall, monster.bulletContactNonWall), Hero);
    EXPECT_EQ(met(opponent.bulletCategory, opponent.bulletContact), Wall | Hero | Enemy);
    EXPECT_FALSE(BodyDefined::GetBattleBodyInfo(Wall));
}

TEST_F(BodyTest, BothBodiesHearOfAContactUnlessDisabled) {
    const auto monster = disc("monster", Category::Enemy, Mask::Enemy);
    const auto bullet = disc("bullet", Category::HeroBullet, Mask::HeroBullet);
    EXPECT_FALSE(bullet->IsEnable());
    EXPECT_EQ(next(), "+monster+bullet");
    bullet->Disable();
    EXPECT_EQ(next(), "-monster");
    bullet->Enable();
    EXPECT_EQ(next(), "+monster+bullet");

    contacts.Stop();
    bullet->setPosition({100, 0});
    EXPECT_EQ(next(), "");
}

TEST_F(BodyTest, ABodyWhosePrefabIsGoneKeepsQuiet) {
    disc("monster", Category::Enemy, Mask::Enemy);
    auto owner = spawn();
    const auto bullet = disc("bullet", Category::HeroBullet, Mask::HeroBullet);
    bullet->SetPrefab(owner.get());
    std::exchange(owner, nullptr)->Destroy();

    EXPECT_EQ(next(), "+monster");
    EXPECT_FALSE(BodyDefined::CreateHitBrawlerDataByBody(*bullet));
}

TEST_F(BodyTest, ATriggerFindsTheBrawlerWhoseFeetAreInIt) {
    const auto brawler = spawn({500, 0});
    brawler->AddComponent<component::Brawler>().userId = 8;
    auto& slot = brawler->AddComponent<component::Slot>(brawler.get());
    slot.Declare({G_ELEMENT_TYPES::TriggerBody});
    G_SlotUtility::AddElement(element::TriggerBody{8}, slot);
    const auto door = watch(TriggerBody::Create({100, 100}), "door");
    std::vector<int64_t> visitors;
    door->RegisterContactCallFunc([&](BodyDefined::CollisionTypes type, Body& other, const ContactData&) {
        if (type == BodyDefined::CollisionTypes::Begin) {
            visitors.push_back(BodyDefined::CreateHitBrawlerDataByBody(other).value().id);
        }
    });
    const auto walkTo = [&](Vec2 at) {
        brawler->point().Set(at);
        G_SlotUtility::EachUpdate(slot, 0, 0);
        frames();
    };

    walkTo({0, 52});
    EXPECT_TRUE(visitors.empty());
    walkTo({0, -78});
    EXPECT_EQ(visitors, std::vector<int64_t>{8});

    brawler->Destroy();
    frames();
    EXPECT_EQ(Physics::bodyCount(), 1u);
}

} // namespace
