#include "app/game/prefab/bullet/FireBulletPrefab.h"

#include "app/game/prefab/bullet/types/BulletThrough.h"
#include "engine/Sprite.h"

namespace classic {

FireBulletPrefab::FireBulletPrefab(const BulletParams& params) : MatchBullet(params) {
    _behaviour = std::make_unique<BulletThroughAll>(*this);
}

void FireBulletPrefab::Move() {
    MatchBullet::Move();
    const auto* launch = _entity->GetComponent<ActiveComponents::Launch>();
    const float flown = std::min(1.F, position().distanceTo(launch->start) / std::max(1.F, launch->distance));
    _sprite->setScale(0.4F + 0.6F * std::min(1.F, 3 * flown));
    _sprite->setOpacity(static_cast<int>(255 * std::min(1.F, 4 * (1 - flown))));
}

} // namespace classic
