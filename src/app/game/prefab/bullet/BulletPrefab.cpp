#include "app/game/prefab/bullet/BulletPrefab.h"

#include "app/game/prefab/bullet/types/BulletBounce.h"
#include "app/game/prefab/bullet/types/BulletThrough.h"

namespace classic {

BulletPrefab::BulletPrefab(const BulletParams& params) : MatchBullet(params) {
    if (params.through) {
        _behaviour = std::make_unique<BulletThrough>(*this);
    } else {
        _behaviour = std::make_unique<BulletBounce>(*this, params.bounce);
    }
}

void BulletPrefab::OutRange() {
    if (_params.outExplosion) {
        BulletAllExplosion(*this).OutHit();
    } else {
        removeFromParent();
    }
}

} // namespace classic
