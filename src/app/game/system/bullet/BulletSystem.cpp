#include "app/game/system/bullet/BulletSystem.h"

#include "app/events/ClassicContactEvents.h"
#include "app/game/EntityFactory.h"
#include "app/game/prefab/bullet/MatchBullet.h"
#include "app/game/prefab/bullet/types/BulletLogic.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"

namespace classic {
namespace {

void touch(const CONTACT_EVENT_BULLET& event) {
    auto* shot = event.bullet->GetComponent<ActiveComponents::Bullet>();
    const bool isFlying = event.bullet->ExistComponent(ComponentType::LAUNCH);
    if (!shot || !isFlying || event.contactType != GameDefined::ContactType::Begin) return;
    if (const auto* brawler = BulletLogic::BrawlerOf(*event.other)) {
        const Player* player = GameManager::getPlayer(brawler->id);
        if (brawler->id == shot->ownId || (player && BulletLogic::IsSpared(*player, shot->ownId))) return;
    }
    shot->hit = true;
    shot->hitArray.push_back(event.other->weak_from_this());
}

} // namespace

BulletContactSystem::BulletContactSystem() : _touches(EventManager::addEventListener<CONTACT_EVENT_BULLET>(touch)) {}

void BulletMoveSystem::OnUpdate(float dt, Entity& bullet) {
    auto* launch = bullet.GetComponent<ActiveComponents::Launch>();
    if (!launch) return;
    const auto* move = bullet.GetComponent<ActiveComponents::Move>();
    auto* position = bullet.GetComponent<ActiveComponents::Position>();
    if (!launch->destroy) {
        const Vec2 next = Vec2{position->x, position->y} + Vec2::fromAngle(move->rad) * (move->speed * dt);
        const bool isOver = launch->flyMax > 0
                                ? ++launch->flyTimes >= launch->flyMax
                                : (next - launch->start).lengthSquared() > launch->distance * launch->distance;
        if (isOver) launch->destroy = launch->start + Vec2::fromAngle(move->rad) * launch->distance;
        position->x = next.x;
        position->y = next.y;
    }
    if (launch->destroy) {
        position->x = launch->destroy->x;
        position->y = launch->destroy->y;
    }
}

void BulletDrawSystem::OnUpdate(Entity& bullet) {
    auto* node = static_cast<MatchBullet*>(bullet.GetPrefab());
    if (!node) return;
    const auto* shot = bullet.GetComponent<ActiveComponents::Bullet>();
    if (shot && shot->hit) node->Hit();
    const auto* launch = bullet.GetComponent<ActiveComponents::Launch>();
    if (!launch) return;
    node->Move();
    if (launch->destroy) node->OutRange();
}

void BulletSystem::OnUpdate(float dt) {
    // The newest first: a shot that ends may create new ones, which start to fly in the next frame.
    const auto& bullets = EntityFactory::GetBulletEntity();
    for (size_t i = bullets.size(); i-- > 0;) {
        BulletMoveSystem::OnUpdate(dt, *bullets[i]);
        BulletDrawSystem::OnUpdate(*bullets[i]);
    }
}

} // namespace classic
