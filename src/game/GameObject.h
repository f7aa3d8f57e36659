// The running match as shared code sees it, whatever the mode. The match scene puts its game object (the dungeon's
// GameModule, or the battle's) into this slot with Globe::set<GameObject>; the hub has none.
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "engine/Audio.h"
#include "engine/Geometry.h"

class BulletAnim;
class Skeleton;
struct CG_BATTLE_STATE;
struct MapLayout;

class GameObject {
public:
    virtual ~GameObject() = default;

    // Null outside a match. With a T, such as GameModule, also in a match of the other mode.
    static GameObject* Current();
    template <class T>
    static T* Current() {
        return dynamic_cast<T*>(Current());
    }

    // Called once a frame by the scene.
    virtual void OnUpdate(float /*dt*/) {}

    // One of G_GameDefined::GameTypes.
    virtual int Type() const = 0;
    // The dungeon's level, and the number of monster waves of its room.
    virtual int Level() const { return 0; }
    virtual int MaxGroup() const { return 0; }
    // Null while no map is loaded.
    virtual const MapLayout* MapInfo() const { return nullptr; }
    // Whether the roster still lists this brawler.
    virtual bool HasBrawler(int64_t userId) const = 0;
    // The digest by which the server sees whether the client has missed something.
    virtual CG_BATTLE_STATE SyncData() const = 0;
    // Gives the match up.
    virtual void SendFinishNow() = 0;

    // The flying and the exploding look of a bullet id, from the match's pools. Null for an unknown id.
    virtual std::shared_ptr<BulletAnim> GetFlyBullet(int id) = 0;
    virtual std::shared_ptr<BulletAnim> GetExposionBullet(int id) = 0;
    // The skeleton of a hero or monster, to be put back afterwards. Null for one that the match hasn't loaded.
    virtual std::shared_ptr<Skeleton> GetBrawlerSpine(int /*modelId*/) { return nullptr; }
    virtual void PutBrawler(int /*modelId*/, std::shared_ptr<Skeleton> /*spine*/) {}

    // Plays the effect only if the followed brawler is within `range` of the point. Only a battle is large enough for
    // that; elsewhere nothing plays.
    virtual SoundHandle PlayNearlyAudio(std::string_view /*path*/, Vec2 /*point*/, float /*range*/) { return {}; }
};
