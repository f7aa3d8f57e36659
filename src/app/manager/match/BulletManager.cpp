#include "app/manager/match/BulletManager.h"

#include "app/game/NodePool.h"
#include "app/manager/data/SceneResources.h"
#include "engine/Modules.h"

namespace classic {
namespace {
struct BulletPool {
    NodePool<BaseBullet> pool;
    std::set<int> bulletIds; // whose pictures the match holds
};
BulletPool& bulletPool() { return Modules::get<BulletPool>(); }
} // namespace

void BulletManager::preloadBullet() { bulletPool() = {}; }
void BulletManager::unloadBullet() { preloadBullet(); }

std::shared_ptr<BaseBullet> BulletManager::getBullet(const BulletRecord& record) {
    if (auto pooled = bulletPool().pool.get(record)) return pooled;
    if (bulletPool().bulletIds.insert(record.id).second) {
        DataManager::retainResource({fmt::format("shot_{}.plist", record.id), fmt::format("shot_{}.png", record.id)},
                                    "GameScene");
    }
    const auto bullet = std::make_shared<LineBullet>(record.id);
    bullet->reuse(record);
    return bullet;
}

void BulletManager::recycleBullet(const std::shared_ptr<BaseBullet>& bullet) {
    // Only plain bullets return to the pool. The other kinds end in their own way.
    if (typeid(*bullet) != typeid(LineBullet)) return bullet->removeFromParent();
    bulletPool().pool.put(bullet);
}

} // namespace classic
