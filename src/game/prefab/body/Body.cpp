#include "game/prefab/body/Body.h"

#include "engine/Sprite.h"
#include "engine/physics/Physics.h"
#include "game/GameConfig.h"
#include "game/esc/BasePrefab.h"

namespace {
constexpr int DebugOpacity = 153;
constexpr float DebugBoxSide = 10;
constexpr float DebugCircleRadius = 120;
} // namespace

Body::Body() { setAnchor(Anchor::Center); }

Body::~Body() = default;

void Body::SetPositionOffset(Vec2 offset) {
    if (_body) _body->setPosition(offset);
    if (_debugBox) _debugBox->setPosition(offset);
}

void Body::OnContactBegin(Body& other, const ContactData& data) {
    Forward(BodyDefined::CollisionTypes::Begin, other, data);
}

void Body::OnContactSeperate(Body& other, const ContactData& data) {
    Forward(BodyDefined::CollisionTypes::Separate, other, data);
}

void Body::Forward(BodyDefined::CollisionTypes type, Body& other, const ContactData& data) {
    if (_isEnable == false || (_hasPrefab && !_prefab)) return;
    RunCallback(_contactCallFunc, type, other, data);
}

void Body::Enable() {
    _isEnable = true;
    ApplyFilter();
}

void Body::Disable() {
    _isEnable = false;
    ApplyFilter();
}

void Body::ApplyFilter() {
    if (!_body) return;
    if (_isEnable == false) {
        _body->setFilter({1, 0});
    } else {
        _body->setFilter({_category, _bitmask});
    }
}

void Body::SetPrefab(BasePrefab* prefab, std::optional<BodyDefined::PrefabType> name) {
    _prefab = prefab;
    _hasPrefab = prefab != nullptr;
    _name = name;
    if (!prefab || !_debugBox) return;
    const std::shared_ptr<Node> box = _debugBox->shared_from_this();
    box->detach();
    prefab->addChild(box);
}

BasePrefab* Body::Prefab() const { return static_cast<BasePrefab*>(_prefab.get()); }

PhysicsBody& Body::_AddBody(uint32_t category, uint32_t bitmask, const PhysicsShape& shape) {
    _category = category;
    _bitmask = bitmask;
    if (_body) _body->removeFromParent();
    _body = addChild(PhysicsBody::create(shape, {category, bitmask}));
    ApplyFilter();
    return *_body;
}

void Body::AddDebugBox(Size size) {
    if (!G_GAME_CONFIG::DEBUG) return;
    _debugBox = AddDebugPicture("#pb_rect_white.png", size.width / DebugBoxSide, size.height / DebugBoxSide);
}

void Body::AddDebugCircle(float radius) {
    if (!G_GAME_CONFIG::DEBUG) return;
    AddDebugPicture("#joystick_bg_left.png", radius / DebugCircleRadius, radius / DebugCircleRadius);
}

std::shared_ptr<Node> Body::AddDebugPicture(std::string_view picture, float scaleX, float scaleY) {
    Node& holder = _prefab ? *_prefab : *this;
    const auto sprite = holder.addChild(Sprite::create(picture));
    sprite->setScale(scaleX, scaleY);
    sprite->setOpacity(DebugOpacity);
    return sprite;
}

void BaseDynamicBody::AddRectBody(uint32_t category, uint32_t bitmask, Size size) {
    _AddBody(category, bitmask, PhysicsShape::box(size));
    AddDebugBox(size);
}

void BaseDynamicBody::AddCircle(uint32_t category, uint32_t bitmask, float radius) {
    _AddBody(category, bitmask, PhysicsShape::circle(radius));
    AddDebugCircle(radius);
}

void BaseDynamicBody::AddPolygonBody(uint32_t category, uint32_t bitmask, const std::vector<Vec2>& points) {
    _AddBody(category, bitmask, PhysicsShape::polygon(points));
}

void BaseDynamicBody::AddEdgePolygonBody(uint32_t category, uint32_t bitmask, const std::vector<Vec2>& points) {
    _AddBody(category, bitmask, PhysicsShape::edgeLoop(points));
}

void BaseStaticBody::AddRectBody(uint32_t category, uint32_t bitmask, Size size) {
    _AddBody(category, bitmask, PhysicsShape::box(size)).setStatic(true);
}
