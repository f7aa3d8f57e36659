#include "app/game/prefab/bullet/types/BulletRebound.h"

#include "app/game/prefab/bullet/MatchBullet.h"

namespace classic {

void BulletRebound::Rebound(MatchBullet& bullet) {
    const Entity& entity = bullet.GetEntity();
    const auto* position = entity.GetComponent<ActiveComponents::Position>();
    const auto* explosion = entity.GetComponent<ActiveComponents::Explosion>();
    bullet.SetData({.speed = entity.GetComponent<ActiveComponents::Move>()->speed,
                    .rad = toRadians(360 - entity.GetComponent<ActiveComponents::Bullet>()->rotation + 180),
                    .start = {position->x, position->y},
                    .distance = entity.GetComponent<ActiveComponents::Launch>()->distance,
                    .ownId = entity.GetComponent<ActiveComponents::Rebound>()->brawlerId,
                    .explosion = explosion ? explosion->r : 0});
}

} // namespace classic
