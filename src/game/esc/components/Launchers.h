// The component of whatever fires, and the patterns in which it does. Angles are radians unless a field says degrees.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/Weak.h"
#include "game/esc/LauncherData.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/body/BodyDefined.h"

class BaseBulletPrefab;
class BrawlerGrowUp;
struct ContactRecord;

// The buff that a hit carries: none, one `id`, or a `list` whose entries each make a hit report of their own.
struct HitBuffs {
    struct Entry {
        int id = 0; // 0 is the plain hit
        int hitType = 0;
        int probability = 100;
    };

    std::optional<int> id;
    std::vector<Entry> list;
};

// The bullets of one launch, which together hit a brawler once.
struct VolleyGroup {
    int id = 0;
    std::vector<int64_t> hitArray;
};

namespace component {

// Bullets keep it by a Ref after its owner has gone; it is then disabled and has no callbacks.
struct Launcher : ComponentOf<G_COMPONENT_TYPES::LAUNCHER> {
    enum State { Idle = 0, Requested = 1, Firing = 2 };

    State state = Idle;
    std::shared_ptr<const BulletData> data;

    // Who fires, as the hit reports name it.
    int64_t brawlerId = 0;
    int launcherId = 0;
    int powerId = 0;
    int gunId = 0;
    int hitType = 0;
    HitBuffs buffType;
    std::optional<BodyInfo> contactInfo;

    // From where and which way.
    Ref<Point> world; // the owner's own point, or one from EntityManager::Make
    Vec2 rise;        // of `world` from the ground, for the follow-up of a bullet
    float rad = 0;
    int dirType = 1; // 2: left or right only
    float muzzle = 0;
    Vec2 offset;
    Vec2 aimOffset;
    std::optional<Vec2> targetPos;
    std::optional<Vec2> aimTarget; // the auto aim's point, to be sent with the shot
    std::optional<int64_t> attackTargetId;
    float throwDistance = 0;

    // These replace parts of `data`.
    std::optional<RandomSpec> range;
    std::optional<ElementArray> skillBullet;
    std::shared_ptr<ExplodeData> growExplode; // shared with the bullets in flight
    std::weak_ptr<BrawlerGrowUp> growUp;

    int groupId = 0;
    std::vector<VolleyGroup> group; // the last five, oldest first
    bool visible = true;
    bool audio = true;

    std::function<void()> OnLauncheBulletCallBack;
    std::function<void(const ContactRecord&)> contactCallFunc;
    std::function<void(BaseBulletPrefab&)> createBulletCallFunc;
    std::function<void(BaseBulletPrefab&)> removeBulletCallFunc;

protected:
    void OnOrphaned() override {
        OnLauncheBulletCallBack = nullptr;
        contactCallFunc = nullptr;
        createBulletCallFunc = nullptr;
        removeBulletCallFunc = nullptr;
    }
};

struct FixedLauncher : ComponentOf<G_COMPONENT_TYPES::FIXED_LAUNCHER> {
    int moveType = 0; // 0 one strike, 1 a thrown fan
    int spreadCount = 1;
    float spreadAngle = 0; // degrees
};

struct SpreadLauncher : ComponentOf<G_COMPONENT_TYPES::SPREAD_LAUNCHER> {
    float rad = 0; // the fan's width; 0 is a full circle
    int number = 0;
    float start = 0; // how far ahead of the muzzle each bullet starts
    bool group = false;
    float offsetRad = 0;
    ComponentData data; // what it was made from
};

struct SectorSpreadLauncher : ComponentOf<G_COMPONENT_TYPES::SECTOR_LAUNCHER> {
    int number = 0;
    float rad = 0;
    bool group = false;
    float offsetRad = 0;
};

struct LineLauncher : ComponentOf<G_COMPONENT_TYPES::LINE_LAUNCHER> {
    std::vector<LauncherLine> lineArray;
};

struct ManyTimesLauncher : ComponentOf<G_COMPONENT_TYPES::MANY_TIMES_LAUNCHER> {
    bool runing = false;
    float delay = 0; // seconds between launches
    int times = 0;
    int tempLaunch = 0;
    float tempDelay = 0;
};

struct ChopLauncher : ComponentOf<G_COMPONENT_TYPES::CHOP_LAUNCHER> {};

struct AnnularLauncher : ComponentOf<G_COMPONENT_TYPES::ANNULAR_LAUNCHER> {
    float rad = 0; // the share of a full circle
    float r = 0;
    int number = 0;
    float offsetRad = 0;
    float moveRadOffset = 0;
    std::vector<std::vector<Weak<BaseBulletPrefab>>> bulletArray; // launch by launch
};

} // namespace component
