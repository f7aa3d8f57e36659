#include "game/prefab/bullet/anim/BulletAnimPool.h"

#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/bullet/anim/BulletAnimFactory.h"

namespace {
bool isFree(const std::shared_ptr<BulletAnim>& anim) { return anim.use_count() == 1; }
} // namespace

std::shared_ptr<BulletAnim> BulletAnimPool::GetFlyBullet(int id, bool isNew) {
    Shelf& shelf = _flying[id];
    const auto anim = isNew ? nullptr : shelf.TakeFree();
    return anim ? anim : shelf.Keep(BulletAnimFactory::CreateShow(id));
}

std::shared_ptr<BulletAnim> BulletAnimPool::GetExposionBullet(int id, bool isNew) {
    Shelf& shelf = _exploding[id];
    const auto anim = isNew ? nullptr : shelf.TakeFree();
    return anim ? anim : shelf.Keep(BulletAnimFactory::CreateExposion(id));
}

size_t BulletAnimPool::BulletFlySize(int id) const { return FreeCount(_flying, id); }

size_t BulletAnimPool::BulletExposionSize(int id) const { return FreeCount(_exploding, id); }

void BulletAnimPool::CleanBulletPool(int id) {
    _flying.erase(id);
    _exploding.erase(id);
}

void BulletAnimPool::Clean() {
    _flying.clear();
    _exploding.clear();
}

size_t BulletAnimPool::FreeCount(const Shelves& shelves, int id) {
    const auto shelf = shelves.find(id);
    if (shelf == shelves.end()) return 0;
    return std::count_if(shelf->second.anims.begin(), shelf->second.anims.end(), isFree);
}

std::shared_ptr<BulletAnim> BulletAnimPool::Shelf::TakeFree() {
    for (size_t tries = anims.size(); tries > 0; --tries) {
        const auto& anim = anims[next];
        next = (next + 1) % anims.size();
        if (!isFree(anim)) continue;
        anim->Reset();
        return anim;
    }
    return nullptr;
}

std::shared_ptr<BulletAnim> BulletAnimPool::Shelf::Keep(std::shared_ptr<BulletAnim> anim) {
    if (anim) anims.push_back(anim);
    return anim;
}
