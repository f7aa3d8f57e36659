#include "game/prefab/body/Bodies.h"

namespace {
template <class T>
std::shared_ptr<T> createBox(uint32_t category, uint32_t bitmask, Size size) {
    auto body = std::make_shared<T>();
    body->AddRectBody(category, bitmask, size);
    return body;
}
} // namespace

void BrawlerBody::AddBody(uint32_t category, uint32_t contact, const Rect& rect) {
    AddRectBody(category, contact, rect.size());
    SetPositionOffset({0, rect.y});
}

std::shared_ptr<WallBody> WallBody::Create(Size size) {
    return createBox<WallBody>(BodyCategoryTypes::Wall, BodyCollisionTypes::Wall, size);
}

std::shared_ptr<RiversBody> RiversBody::Create(Size size) {
    return createBox<RiversBody>(BodyCategoryTypes::Rivers, BodyCollisionTypes::Rivers, size);
}

std::shared_ptr<TriggerBody> TriggerBody::Create(Size size) {
    return createBox<TriggerBody>(BodyCategoryTypes::MapTrigger, BodyCollisionTypes::MapTrigger, size);
}

std::shared_ptr<TriggerDynamicBody> TriggerDynamicBody::CreateCircle(float radius) {
    auto body = std::make_shared<TriggerDynamicBody>();
    body->AddCircle(BodyCategoryTypes::MapTrigger, BodyCollisionTypes::MapTrigger, radius);
    return body;
}
