#include "game/prefab/skills/HitArea.h"

#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/utility/SceneRoots.h"

BaseDynamicBody& HitArea::AddCircle(const BrawlerData& caster, float radius) {
    const BodyInfo side = caster.BodyInfo().value_or(BodyInfo{});
    BaseDynamicBody& body = _AddBody();
    body.AddCircle(side.bulletCategoryNonWall, side.bulletContactNonWall, radius);
    return body;
}

BaseDynamicBody& HitArea::AddBox(const BrawlerData& caster, Size size) {
    const BodyInfo side = caster.BodyInfo().value_or(BodyInfo{});
    BaseDynamicBody& body = _AddBody();
    body.AddRectBody(side.bulletCategoryNonWall, side.bulletContactNonWall, size);
    return body;
}

BaseDynamicBody& HitArea::_AddBody() {
    const auto body = _bodies.emplace_back(BaseDynamicBody::Create());
    body->SetPrefab(&_owner);
    body->RegisterContactCallFunc([this](BodyDefined::CollisionTypes type, Body& other, const ContactData&) {
        _dwellers.OnContact(type, other, _interval);
    });
    G_Utility::AddBodyToRoot(body);
    return *body;
}

void HitArea::Clear() {
    for (const auto& body : std::exchange(_bodies, {})) body->Destroy();
    _dwellers = {};
}
