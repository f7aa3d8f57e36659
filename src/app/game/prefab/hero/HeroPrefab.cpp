#include "app/game/prefab/hero/HeroPrefab.h"

#include "app/game/EntityFactory.h"
#include "engine/Sprite.h"

namespace classic {

HeroPrefab::HeroPrefab() : EntityBody(EntityFactory::CreateHeroEntity()) {
    using namespace GameDefined;
    constexpr Size BodySize{100, 200};
    const auto figure = addChild(Sprite::create("#pb_rect_white.png"));
    figure->setScale(10, 20);
    addChild(PhysicsBody::create(PhysicsShape::box(BodySize), {.category = CategoryBitmask::Hero,
                                                               .mask = CategoryBitmask::Wall,
                                                               .group = Groups::Hero,
                                                               .layers = Layers::Bullet_Hero}));
    GetEntity().AddComponent(ActiveComponents::Move{}).speed = 10;
    GetEntity().AddComponent(ActiveComponents::Position{});
    GetEntity().AddComponent(ActiveComponents::Contact{}).category = Categorys::Hero;
    GetEntity().SetPrefab(this);
}

} // namespace classic
