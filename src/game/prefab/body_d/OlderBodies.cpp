#include "game/prefab/body_d/OlderBodies.h"

#include "engine/physics/PhysicsBody.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/body_d/BodyDefined2.h"
#include "game/utility/SceneRoots.h"

namespace body_d {
namespace {

namespace BodyTypes = G_BodyDefined::BodyTypes;

template <class T>
std::shared_ptr<T> createBarrier(uint32_t type, G_BodyDefined::ContactBitmask contact, Size size) {
    auto body = std::make_shared<T>();
    body->AddBodyComponent(type);
    body->AddRectBody(type, size).setFilter({.category = type, .mask = static_cast<uint32_t>(contact), .layers = type});
    return body;
}

// Where the turned picture meets the ground.
float footOf(const ObstacleBody::Source& source) {
    if (source.rotation == 90 || source.rotation == -270) return source.rect.y - source.rect.width;
    return source.rotation == 180 ? source.rect.y - source.rect.height : source.rect.y;
}

} // namespace

BaseStaticBody::BaseStaticBody() : BasePrefab("BaseStaticBody") { setAnchor(Anchor::Center); }

BaseStaticBody* BaseStaticBody::Of(const PhysicsBody& shape) {
    Node* owner = shape.owner();
    auto* body = dynamic_cast<BaseStaticBody*>(owner);
    return body || !owner ? body : dynamic_cast<BaseStaticBody*>(owner->parent());
}

void BaseStaticBody::AddBodyComponent(uint32_t type) { AddComponent<component::Body>(type); }

PhysicsBody& BaseStaticBody::AddRectBody(uint32_t layers, Size size, Node* root) {
    _body = (root ? root : this)->addChild(PhysicsBody::create(PhysicsShape::box(size), {.layers = layers}));
    _body->setStatic(true);
    _prefab = nullptr;
    return *_body;
}

uint32_t BaseStaticBody::GetCategory() const { return _body ? _body->filter().layers : 0; }

ObstacleBody::ObstacleBody(const Source& source)
    : _data{.id = source.filename,
            .isFlippedX = source.fippedX,
            .isFlippedY = source.fippedY,
            .angle = source.rotation,
            .rect = source.rect,
            .zorder = G_Utility::GetZorder(footOf(source))} {
    setAnchor({0, 0});
    setRotation(source.rotation);
    AddBodyComponent(BodyTypes::Obstacle);
    const Size size = source.rect.size();
    AddRectBody(BodyTypes::Obstacle, size, addChild(Node::create(), Rect({}, size).center()).get());
}

std::shared_ptr<RiversBody> RiversBody::Create(Size size) {
    return createBarrier<RiversBody>(BodyTypes::Rivers, G_BodyDefined::ContactBitmask::Rivers, size);
}

std::shared_ptr<WallBody> WallBody::Create(Size size) {
    return createBarrier<WallBody>(BodyTypes::Wall, G_BodyDefined::ContactBitmask::Wall, size);
}

BrawlerBody::BrawlerBody(const Rect& rect) : _body(addChild(PhysicsBody::create(PhysicsShape::box(rect.size())))) {
    setAnchor(Anchor::Center);
    setPosition({rect.x, rect.y});
}

void BrawlerBody::SetLayers(uint32_t layers) {
    PhysicsFilter filter = _body->filter();
    filter.layers = layers;
    _body->setFilter(filter);
}

void BrawlerBody::SetContactTestBitmask(uint32_t bitmask) {
    PhysicsFilter filter = _body->filter();
    filter.mask = bitmask;
    _body->setFilter(filter);
}

} // namespace body_d
