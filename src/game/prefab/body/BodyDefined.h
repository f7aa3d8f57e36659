// Which bodies can touch each other. A contact is reported only when each body's mask holds the other's category.
#pragma once

#include <cstdint>
#include <optional>

#include "engine/Geometry.h"

// A body has exactly one.
namespace BodyCategoryTypes {
constexpr uint32_t Wall = 1;
constexpr uint32_t Rivers = 2; // stops walking, not bullets
constexpr uint32_t Hero = 4;   // the local player's side
constexpr uint32_t HeroTrigger = 8;
constexpr uint32_t MapTrigger = 16;
constexpr uint32_t Enemy = 32;
constexpr uint32_t HeroBullet = 64;
constexpr uint32_t EnemyBullet = 128; // of dungeon monsters
constexpr uint32_t HeroNoWallBullet = 256;
constexpr uint32_t EnemyNoWallBullet = 512;
constexpr uint32_t HeroWall = 1024;       // a shield against monsters' bullets
constexpr uint32_t EnemyAllBullet = 2048; // of battle opponents, who also hit each other
} // namespace BodyCategoryTypes

// The mask that goes with each category.
namespace BodyCollisionTypes {
namespace Of = BodyCategoryTypes;
constexpr uint32_t Wall = Of::Hero | Of::Enemy | Of::HeroBullet | Of::EnemyBullet | Of::EnemyAllBullet;
constexpr uint32_t Rivers = Of::Hero | Of::Enemy;
constexpr uint32_t Hero = Of::Wall | Of::Rivers | Of::EnemyBullet | Of::EnemyNoWallBullet | Of::EnemyAllBullet;
constexpr uint32_t HeroMove = Of::Wall | Of::Rivers; // for the wall test of a walking hero, not for a body
constexpr uint32_t Enemy = Of::Wall | Of::Rivers | Of::HeroBullet | Of::HeroNoWallBullet | Of::EnemyAllBullet;
constexpr uint32_t HeroTrigger = Of::MapTrigger;
constexpr uint32_t MapTrigger = Of::HeroTrigger;
constexpr uint32_t HeroBullet = Of::Enemy | Of::Wall;
constexpr uint32_t EnemyBullet = Of::Hero | Of::Wall | Of::HeroWall;
constexpr uint32_t HeroNoWallBullet = Of::Enemy;
constexpr uint32_t EnemyNoWallBullet = Of::Hero;
constexpr uint32_t HeroWall = Of::EnemyBullet;
constexpr uint32_t EnemyAllBullet = Of::Wall | Of::EnemyBullet | Of::Hero | Of::Enemy;
} // namespace BodyCollisionTypes

// The categories and masks of one side's brawlers and their bullets.
struct BodyInfo {
    uint32_t brawlerCategory = 0;
    uint32_t brawlerContact = 0;
    uint32_t bulletCategory = 0;
    uint32_t bulletContact = 0;
    uint32_t bulletCategoryNonWall = 0;
    uint32_t bulletContactNonWall = 0;
};

struct ContactData {
    Vec2 point; // where the bodies touch, on the map
};

namespace BodyDefined {

// Only Begin and Separate are ever sent.
enum class CollisionTypes { Begin = 1, PreSolve = 2, PostSolve = 3, Separate = 4 };
enum class PrefabType { Wall = 1, Shield = 2 };

// Nothing for a category other than Hero and Enemy.
std::optional<BodyInfo> GetBodyInfo(uint32_t category);
std::optional<BodyInfo> GetBattleBodyInfo(uint32_t category);

// Whether `other` is on another side and its bullets can hit `own`.
constexpr bool IsHostile(const std::optional<BodyInfo>& other, const std::optional<BodyInfo>& own) {
    return other && own && other->brawlerCategory != own->brawlerCategory &&
           (other->bulletContact & own->brawlerCategory);
}

} // namespace BodyDefined
