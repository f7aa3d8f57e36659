// The components of a bullet: who fired it, what it has touched, and what it does on a hit.
#pragma once

#include "game/esc/components/Launchers.h"
#include "game/prefab/body/HitBrawlerData.h"

class BaseElement;
class Body;

// One touch of a bullet, recorded by its model for the bullet contact systems.
struct ContactRecord {
    Weak<Body> body; // the other one
    uint32_t bodyCategory = 0;
    std::optional<HitBrawlerData> brawler;
    Weak<BaseElement> model;
    Weak<BaseBulletPrefab> bullet;
    std::optional<ContactData> contactData; // sector models only
};

namespace component {

// Copied from the launcher at the moment of the shot.
struct Bullet : ComponentOf<G_COMPONENT_TYPES::BULLET> {
    int64_t shootBrawler = 0;
    int launcher = 0;
    int powerId = 0;
    int hitType = 0;
    HitBuffs buffType;
    std::optional<BodyInfo> contactInfo;
    std::shared_ptr<const BulletData> data;
    Ref<Launcher> launcherC;
    bool visible = true;
    Vec2 rise; // from its path on the ground, which a volley's parallel bullets share
};

// The touches since the last update.
struct BulletContact : ComponentOf<G_COMPONENT_TYPES::BULLET_CONTACT> {
    std::vector<ContactRecord> array;
};

// Neither hits this brawler nor is stopped by it.
struct BulletIgnore : ComponentOf<G_COMPONENT_TYPES::BULLET_IGNORE> {
    std::optional<int64_t> ignore;
};

// A hit doesn't end it.
struct Through : ComponentOf<G_COMPONENT_TYPES::THROUGH> {};

// Bounces on to the next target within `range`.
struct Ejection : ComponentOf<G_COMPONENT_TYPES::EJECTION> {
    float range = 0;
    std::vector<int64_t> hitArray;
};

struct BloodSucking : ComponentOf<G_COMPONENT_TYPES::BLOOD_SUCKING> {
    int64_t hitId = 0;
    int64_t targetId = 0;
    std::function<void()> callFunc;
};

// Hits in the last `left` or the first `right` share of the range carry the buff `id`.
struct DamageArea : ComponentOf<G_COMPONENT_TYPES::DAMAGE_AREA> {
    float left = 0;
    float right = 0;
    int id = 0;
};

// A bullet that hits this one ends in the explosion `explode`.
struct SwallowBullet : ComponentOf<G_COMPONENT_TYPES::SWALLOW_BULLET> {
    explicit SwallowBullet(int id) : explode(id) {}
    int explode;
};

} // namespace component
