#include "app/game/prefab/hero/BrawlerBody.h"

#include "app/manager/GameManager.h"
#include "app/utility/UserInfo.h"

namespace classic {
namespace {
constexpr Size HeroSize{50, 100};
constexpr float BossSize = 1.5F;
constexpr Rect SensorBox{-25, 0, 50, 40};

PhysicsShape boxOnFeet(Size size) { return PhysicsShape::box(size, {0, size.height / 2}); }
} // namespace

BrawlerBody::BrawlerBody(const record::PlayerCombatInfo& info) {
    using namespace GameDefined;
    const bool isSelf = info.userId == UserInfo::getUserId();
    const bool isOwnSide = isSelf || GameManager::isPartner(info.userId);
    if (isOwnSide) {
        addChild(PhysicsBody::create(boxOnFeet(HeroSize), {.category = CategoryBitmask::Hero,
                                                           .mask = ContactBitmask::OfHero,
                                                           .group = Groups::Hero,
                                                           .layers = Layers::Hero}));
    } else {
        const float scale = info.isBoss == 1 ? BossSize : 1;
        addChild(PhysicsBody::create(boxOnFeet({HeroSize.width * scale, HeroSize.height * scale}),
                                     {.category = CategoryBitmask::Enemy,
                                      .mask = ContactBitmask::OfEnemy,
                                      .group = Groups::Enemy,
                                      .layers = Layers::Enemy}));
    }
    if (isSelf) {
        addChild(PhysicsBody::create(PhysicsShape::box(SensorBox.size(), SensorBox.center()),
                                     {.category = CategoryBitmask::SelfItem,
                                      .mask = ContactBitmask::OfSelfItem,
                                      .group = Groups::SelfItem,
                                      .layers = Layers::SelfItem}));
    }

    ActiveComponents::Contact contact;
    contact.category = isOwnSide ? Categorys::Hero : Categorys::Enemy;
    GetEntity().AddComponent(std::move(contact));
    ActiveComponents::Brawler brawler;
    brawler.id = info.userId;
    brawler.teammate = info.teammateId;
    GetEntity().AddComponent(brawler);
    GetEntity().AddComponent(ActiveComponents::Position{});
    GetEntity().SetPrefab(this);
    Move({info.x, info.y});
}

void BrawlerBody::Move(Vec2 point) {
    setPosition(point);
    auto* position = GetEntity().GetComponent<ActiveComponents::Position>();
    position->x = point.x;
    position->y = point.y;
}

} // namespace classic
