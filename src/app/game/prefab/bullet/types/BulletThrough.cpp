#include "app/game/prefab/bullet/types/BulletThrough.h"

#include "app/game/prefab/bullet/types/BulletLogic.h"
#include "app/manager/NetworkManager.h"

namespace classic {
namespace {

// Returns whether the bullet has touched a wall. `known` lists the players whom it has hit before.
bool pierce(const Entity& bullet, std::vector<int64_t>& known) {
    auto* shot = bullet.GetComponent<ActiveComponents::Bullet>();
    bool hasMetWall = false;
    shot->hit = false;
    for (const auto& touched : std::exchange(shot->hitArray, {})) {
        const auto other = touched.lock();
        const auto* contact = other ? other->GetComponent<ActiveComponents::Contact>() : nullptr;
        if (!contact) continue;
        hasMetWall |= contact->category == GameDefined::Categorys::Wall;
        const auto* brawler = BulletLogic::BrawlerOf(*other);
        if (!brawler || std::ranges::find(known, brawler->id) != known.end()) continue;
        known.push_back(brawler->id);
        if (!BulletLogic::CanAttack(brawler->id, shot->ownId)) continue;
        NetworkManager::addHitMessage(brawler->id, shot->ownId, shot->weaponId);
    }
    return hasMetWall;
}

} // namespace

BulletThrough::BulletThrough(MatchBullet& bullet) : _bullet(bullet) {
    bullet.GetEntity().AddComponent(ActiveComponents::Through{});
}

void BulletThrough::Hit() {
    Entity& entity = _bullet.GetEntity();
    if (!pierce(entity, entity.GetComponent<ActiveComponents::Through>()->hitArray)) return;
    entity.RemoveCompont<ActiveComponents::Launch>();
    _bullet.PlayExposionAnimate();
}

BulletThroughAll::BulletThroughAll(MatchBullet& bullet) : _bullet(bullet) {
    bullet.GetEntity().AddComponent(ActiveComponents::ThroughAll{});
}

void BulletThroughAll::Hit() {
    const Entity& entity = _bullet.GetEntity();
    pierce(entity, entity.GetComponent<ActiveComponents::ThroughAll>()->hitArray);
}

} // namespace classic
