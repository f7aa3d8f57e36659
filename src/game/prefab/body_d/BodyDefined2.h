// The older scheme of which bodies can touch, by groups and layers, for the bodies of OlderBodies.h.
// Nothing that runs uses it: see BodyDefined.h.
#pragma once

#include <cstdint>
#include <optional>

#include "game/prefab/body/HitBrawlerData.h"

namespace G_BodyDefined {

enum class ContactTypes { Begin = 1, Seperate = 2 };
enum class Group { Wall = 1, Bullet = 2, Enemy = 4, Hero = 5 };
enum class PrefabType { Wall = 1, Shield = 2 };
enum class BodyCategorys { Wall = 1, Hero, Enemy, Monster, Bullet, Item, Obstacle, Rivers, Trigger };

namespace BodyTypes {
constexpr uint32_t Wall = 1, Hero = 2, Enemy = 4, Monster = 8, Bullet = 16, MapItem = 32, Obstacle = 64, Rivers = 128,
                   SelfItem = 256, BrawlerTrigger = 512, MapTrigger = 1024;
constexpr uint32_t Move = Rivers | Wall;
} // namespace BodyTypes

// Kinds, not bits.
enum class ContactBitmask {
    Wall = 1,
    Rivers = 2,
    Bullet_Hero = 5,
    Bullet_Enemy = 6,
    Bullet_All = 7,
    Hero = 10,
    Enemy = 11,
    BrawlerTrigger = 12,
    MapTrigger = 13,
    MySelf = 14,
    MapItem = 15,
    SelfItem = 16,
    Obstacle = 17,
    Bullet_HeroNoWall = 18,
    Bullet_EnemyNoWall = 19,
    Battle_Bullet_Enemy = 20,
};

struct BodyInfo {
    uint32_t brawlerCategory;
    ContactBitmask brawlerContact;
    ContactBitmask bulletContact;
    ContactBitmask bulletContactNonWall;
};

int GetGroup(ContactBitmask kind);
uint32_t GetLayers(ContactBitmask kind);
// Nothing for a type other than Hero and Enemy.
std::optional<BodyInfo> GetBodyInfo(uint32_t bodyType);
std::optional<BodyInfo> GetBattleBodyInfo(uint32_t bodyType);

// Walls have the same bit in both schemes.
using BodyDefined::CreateHitBrawlerDataByBody;

} // namespace G_BodyDefined
