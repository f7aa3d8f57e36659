#include "app/game/prefab/hero/BrawlerBody.h"

#include "app/game/EntityFactory.h"
#include "app/game/prefab/hero/BrawlerBodyFactory.h"
#include "app/manager/GameManager.h"
#include "app/utility/UserInfo.h"

namespace classic {

BrawlerBody::BrawlerBody(const record::PlayerCombatInfo& info) : EntityBody(EntityFactory::CreateHeroEntity()) {
    for (const auto& body : BrawlerBodyFactory::CreateBody(info)) addChild(body);

    const bool isOwnSide = info.userId == UserInfo::getUserId() || GameManager::isPartner(info.userId);
    ActiveComponents::Contact contact;
    contact.category = isOwnSide ? GameDefined::Categorys::Hero : GameDefined::Categorys::Enemy;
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
