// The bullet pictures of one match, by bullet id; its game object holds one pool. Nothing is put back: a picture is
// free again once it has left the scene and nobody holds it.
#pragma once

#include <map>
#include <memory>
#include <vector>

class BulletAnim;

class BulletAnimPool {
public:
    // With `isNew` a picture is made even if one is free, which fills the pool ahead of the fight.
    std::shared_ptr<BulletAnim> GetFlyBullet(int id, bool isNew = false);
    // Null for an id without an explosion.
    std::shared_ptr<BulletAnim> GetExposionBullet(int id, bool isNew = false);

    // How many are free.
    size_t BulletFlySize(int id) const;
    size_t BulletExposionSize(int id) const;

    // Pictures in use play on.
    void CleanBulletPool(int id);
    void Clean();

private:
    struct Shelf {
        std::shared_ptr<BulletAnim> TakeFree();
        std::shared_ptr<BulletAnim> Keep(std::shared_ptr<BulletAnim> anim);

        std::vector<std::shared_ptr<BulletAnim>> anims; // free or in use
        size_t next = 0;                                // the one handed out longest ago
    };
    using Shelves = std::map<int, Shelf>;

    static size_t FreeCount(const Shelves& shelves, int id);

    Shelves _flying;
    Shelves _exploding;
};
