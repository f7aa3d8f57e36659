#include "app/game/prefab/hero/BrawlerBodyFactory.h"

#include "app/game/GameDefined.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/MatchRecords.h"
#include "app/utility/UserInfo.h"

namespace classic {
namespace {

using namespace GameDefined;

constexpr Size HeroSize{50, 100}; // of every hero
constexpr Size SensorSize{50, 40};
constexpr float BossSize = 1.5F;

constexpr PhysicsFilter HeroFilter{
    .category = CategoryBitmask::Hero, .mask = ContactBitmask::OfHero, .group = Groups::Hero, .layers = Layers::Hero};
constexpr PhysicsFilter EnemyFilter{.category = CategoryBitmask::Enemy,
                                    .mask = ContactBitmask::OfEnemy,
                                    .group = Groups::Enemy,
                                    .layers = Layers::Enemy};
constexpr PhysicsFilter SensorFilter{.category = CategoryBitmask::SelfItem,
                                     .mask = ContactBitmask::OfSelfItem,
                                     .group = Groups::SelfItem,
                                     .layers = Layers::SelfItem};

std::shared_ptr<PhysicsBody> boxOnFeet(Size size, const PhysicsFilter& filter) {
    return PhysicsBody::create(PhysicsShape::box(size, {0, size.height / 2}), filter);
}

} // namespace

std::vector<std::shared_ptr<PhysicsBody>> BrawlerBodyFactory::CreateBody(const record::PlayerCombatInfo& info) {
    if (info.userId == UserInfo::getUserId()) {
        return {boxOnFeet(HeroSize, HeroFilter), boxOnFeet(SensorSize, SensorFilter)};
    }
    if (GameManager::isPartner(info.userId)) return {boxOnFeet(HeroSize, HeroFilter)};
    return {boxOnFeet(info.isBoss == 1 ? HeroSize * BossSize : HeroSize, EnemyFilter)};
}

} // namespace classic
