// Handles the contacts that bullets have recorded, in the dungeon and in the battle alike: the launcher is told of each
// contact, walls end the bullet, and a contact with a brawler in the roster goes to the subclass.
#pragma once

#include <cstdint>

#include "game/esc/system/BaseSystem.h"

class BaseBulletPrefab;
struct ContactRecord;

class BaseBulletContactSystem : public BaseSystem {
public:
    void OnUpdate(float tick, float dt) override;

protected:
    using BaseSystem::BaseSystem;

    // `record.brawler` is set.
    virtual void OnBrawler(const ContactRecord& record, BaseBulletPrefab& bullet) = 0;

    // True when the hit is to be discarded: the bullet's volley has hit that brawler before, or is too old.
    static bool InBulletGroup(BaseBulletPrefab& bullet, int64_t brawlerId);
    // Triggers the bullet's contact explosion, and ends the bullet if `end` is set.
    static void Impact(const ContactRecord& record, BaseBulletPrefab& bullet, bool end);

private:
    void Contact(const ContactRecord& record);
    // True when a wall or a shield has ended the bullet.
    static bool HitWall(const ContactRecord& record, BaseBulletPrefab& bullet);
};
