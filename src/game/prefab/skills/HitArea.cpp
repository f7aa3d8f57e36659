#include "game/prefab/skills/HitArea.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/model/WarnMarks.h"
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

BaseDynamicBody& HitArea::AddDisc(const BrawlerData& caster, Size size) {
    const BodyInfo side = caster.BodyInfo().value_or(BodyInfo{});
    BaseDynamicBody& body = _AddBody();
    body.AddPolygonBody(side.bulletCategoryNonWall, side.bulletContactNonWall, WarnMarks::DiscOutline(size));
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

void HitArea::Update(const BrawlerData& caster, int launcherId) {
    if (caster.IsDead()) return Clear();
    _dwellers.Update(_interval, [&](const Dwellers::Dweller& dweller) { ReportHit(caster, launcherId, dweller.id); });
}

void HitArea::ReportHit(const BrawlerData& caster, int launcherId, int64_t brawlerId) {
    if (brawlerId != UserInfo::getUserId() || caster.IsDead()) return;
    EventManager::dispatchEvent(Debug_Hit{.hitBrawler = brawlerId,
                                          .shootBrawler = caster.Id(),
                                          .powerId = caster.ReleaseAbilitiesId(launcherId).value_or(0)});
}
