// The kinds of body in the first generation's match, and which of them meet. Nothing is ever pushed apart: the physics
// world only reports contacts and answers queries.
#pragma once

#include "engine/physics/PhysicsBody.h"

namespace classic::GameDefined {

enum class ContactType { Begin = 1, Seperate = 2 };
enum class MoveBoxTags { Top = 1, Down, Left, Right };

// Two bodies can touch only if they share a layer, and a query finds only bodies that share one with it.
namespace Layers {
constexpr uint32_t Wall = 0x1;
constexpr uint32_t Hero = 0x2; // the local player and partners
constexpr uint32_t Enemy = 0x4;
constexpr uint32_t Monster = 0x8;
constexpr uint32_t Bullet = 0x10;
constexpr uint32_t MapItem = 0x20;
constexpr uint32_t Obstacle = 0x40; // scenery, listed so that the map finds what is in view
constexpr uint32_t Rivers = 0x80;
constexpr uint32_t SelfItem = 0x100; // the local player's sensor for items on the ground
constexpr uint32_t Bullet_Hero = Bullet | Enemy | Wall;
constexpr uint32_t Bullet_EnemyA = Bullet | Hero | Wall;
constexpr uint32_t Bullet_EnemyB = Bullet | Enemy | Hero | Wall;
constexpr uint32_t Bullet_All = Bullet | Hero | Enemy | Wall;
constexpr uint32_t Self_MapItem = MapItem | SelfItem;
constexpr uint32_t Move = Rivers | Wall; // what nobody walks through
} // namespace Layers

// What a body stands for, in its entity's contact component.
enum class Categorys { None, Wall, Hero, Enemy, Monster, Bullet, MapItem, Obstacle, Rivers };

// Bodies of one kind never meet each other.
namespace Groups {
constexpr int Wall = -1;
constexpr int Hero = -2;
constexpr int Enemy = -3;
constexpr int Monster = -4;
constexpr int Bullet = -5;
constexpr int MapItem = -6;
constexpr int Obstacle = -7;
constexpr int Rivers = -8;
constexpr int SelfItem = -9;
} // namespace Groups

namespace CategoryBitmask {
constexpr uint32_t Wall = 0x1;
constexpr uint32_t Hero = 0x2;
constexpr uint32_t Enemy = 0x4;
constexpr uint32_t Monster = 0x8;
constexpr uint32_t Bullet = 0x10;
constexpr uint32_t MapItem = 0x20;
constexpr uint32_t SelfItem = 0x100;
} // namespace CategoryBitmask

namespace ContactBitmask {
using namespace CategoryBitmask;
constexpr uint32_t OfWall = Hero | Enemy | Monster | Bullet;
constexpr uint32_t OfHero = Wall | Bullet;
constexpr uint32_t OfEnemy = Wall | Bullet;
constexpr uint32_t Bullet_All = Wall | Hero | Enemy;
constexpr uint32_t Bullet_Hero = Wall | Enemy;
constexpr uint32_t Bullet_EnemyA = Wall | Hero;
constexpr uint32_t Bullet_EnemyB = Wall | Hero | Enemy;
constexpr uint32_t OfMapItem = SelfItem;
constexpr uint32_t OfSelfItem = MapItem;
} // namespace ContactBitmask

} // namespace classic::GameDefined
