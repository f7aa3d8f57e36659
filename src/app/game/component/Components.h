// The components of the first generation's match. An entity holds at most one of each type.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "app/game/GameDefined.h"
#include "app/messages_cn/MatchRecords.h"
#include "engine/Weak.h"

namespace classic {

class Entity;

enum class ComponentType {
    NONE = 0,
    POSITION = 1,
    SIZE = 2,
    MOVE = 3,
    WATCH_TARGET = 4,
    ROOF = 5,
    THICK_GRASS = 6,
    LAUNCH = 7,
    CONTACT = 8,
    BRAWLER = 9,
    BULLET = 10,
    EXPLOSION = 11,
    OUT_EXPLOSION = 12,
    EXPLOSION_ALL = 13,
    THROUGH = 14,
    THROUGH_ALL = 15,
    BOUNCE = 16,
    REBOUND = 17,
    SELF_HARM = 18,
    MAP_ITEM = 21,
    MPA_AIRDROP = 22,
};

struct Component {
    virtual ~Component() = default;
};

template <ComponentType type>
struct ComponentOf : Component {
    static constexpr ComponentType Type = type;
};

// --- What moves or changes.

namespace ActiveComponents {

struct Position : ComponentOf<ComponentType::POSITION> {
    float x = 0;
    float y = 0;
};

struct Move : ComponentOf<ComponentType::MOVE> {
    float rad = 0;
    float speed = 0; // points a second
};

// A bullet's flight. It ends at the range, or after `flyMax` updates when that is above 0.
struct Launch : ComponentOf<ComponentType::LAUNCH> {
    Vec2 start;
    std::optional<Vec2> endPos;  // the target of a thrown bullet
    std::optional<Vec2> destroy; // where the flight has ended
    int flyMax = -1;
    int flyTimes = 0;
    float distance = 0;
};

// What touched a body last.
struct Contact : ComponentOf<ComponentType::CONTACT> {
    GameDefined::Categorys category = GameDefined::Categorys::None;
    std::weak_ptr<Entity> contact;
};

struct Brawler : ComponentOf<ComponentType::BRAWLER> {
    int64_t id = 0; // negative for a computer player
    int64_t teammate = 0;
};

struct Bullet : ComponentOf<ComponentType::BULLET> {
    int weaponId = 0;
    int64_t ownId = 0;
    float rotation = 0;
    std::optional<Vec2> lastPosition;
    bool hit = false; // it has touched something that its behavior hasn't seen yet
    std::vector<std::weak_ptr<Entity>> hitArray;
};

struct Explosion : ComponentOf<ComponentType::EXPLOSION> {
    float r = 0;
};
struct OutExplosion : ComponentOf<ComponentType::OUT_EXPLOSION> {};
struct ExplosionAll : ComponentOf<ComponentType::EXPLOSION_ALL> {};

// The players whom a piercing bullet has hit already.
struct Through : ComponentOf<ComponentType::THROUGH> {
    int count = 1;
    std::vector<int64_t> hitArray;
};
struct ThroughAll : ComponentOf<ComponentType::THROUGH_ALL> {
    int count = 1;
    std::vector<int64_t> hitArray;
};

struct Bounce : ComponentOf<ComponentType::BOUNCE> {
    int max = 1;
    int times = 0;
};
// The player who turned the bullet back.
struct Rebound : ComponentOf<ComponentType::REBOUND> {
    int64_t brawlerId = 0;
};
// The bullet's hits are reported as the victim's own.
struct SelfHarm : ComponentOf<ComponentType::SELF_HARM> {};

// The player whom the camera follows.
struct WatchTarget : ComponentOf<ComponentType::WATCH_TARGET> {
    bool exit = false;
    bool runing = true;
    bool inHouse = false;
    bool isChangedTiled = false;
    bool isDown = false;
    std::weak_ptr<Entity> roof;
};

} // namespace ActiveComponents

// --- What stays where it is.

namespace StaticComponents {

struct Roof : ComponentOf<ComponentType::ROOF> {
    std::vector<Rect> boxList;
    bool oldVisible = true;
    bool visible = true;
};

struct ThickGrass : ComponentOf<ComponentType::THICK_GRASS> {
    bool InVisionRange = false;
};

struct MapItem : ComponentOf<ComponentType::MAP_ITEM> {
    bool isAdded = false;
    bool pickUp = true;
    Weak<Node> prefab;
    record::MapItem source;
    bool always = false;
    int type = 0;
};

struct MapAirdrop : ComponentOf<ComponentType::MPA_AIRDROP> {
    bool isAdded = false;
    bool isPickuping = false;
};

} // namespace StaticComponents

} // namespace classic
