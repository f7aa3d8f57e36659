#include "app/game/prefab/map/WallPrefab.h"

namespace classic {
namespace {
void addStaticBox(EntityBody& node, Size size, const PhysicsFilter& filter, GameDefined::Categorys category) {
    const auto body = PhysicsBody::create(PhysicsShape::box(size), filter);
    body->setStatic(true);
    node.addChild(body);
    ActiveComponents::Contact contact;
    contact.category = category;
    node.GetEntity().AddComponent(std::move(contact));
    node.GetEntity().SetPrefab(&node);
}
} // namespace

WallPrefab::WallPrefab(Size size) {
    using namespace GameDefined;
    addStaticBox(*this, size,
                 {.category = CategoryBitmask::Wall,
                  .mask = ContactBitmask::OfWall,
                  .group = Groups::Wall,
                  .layers = Layers::Wall},
                 Categorys::Wall);
}

RiverPrefab::RiverPrefab(Size size) {
    using namespace GameDefined;
    // It reports no contacts; players query for it as they walk.
    addStaticBox(*this, size, {.group = Groups::Rivers, .layers = Layers::Rivers}, Categorys::Rivers);
}

} // namespace classic
