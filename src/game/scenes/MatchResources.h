// What any match keeps loaded and pooled: sheets, textures and skeletons, bullet pictures and the brawlers' skeletons.
// GameResModule registers what a dungeon run needs, BattleResModule what a battle needs; the loading views then load
// what is missing.
#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "game/GameDefined.h"
#include "game/prefab/bullet/anim/BulletAnimPool.h"
#include "varogame/NodePools.h"

class Skeleton;
struct MapLayout;
struct ModelResources;

class MatchResources {
public:
    struct Resource {
        G_GameDefined::ResTypes type = G_GameDefined::ResTypes::Plist;
        std::string path; // without its ending

        auto operator<=>(const Resource&) const = default;
    };

    virtual ~MatchResources() = default;

    // The first: registered, but not loaded yet. The second: loaded, but no longer registered.
    std::vector<Resource> LoadTextureDict() const;
    std::vector<Resource> RemoveTextureDict() const;
    void Load(const Resource& resource);
    void Release(const Resource& resource);
    virtual void ReleaseExist();
    void Exit();

    // Its nodes return by themselves.
    BulletAnimPool& Bullets() { return _bullets; }

    // The skeleton of a registered hero or monster, by its model id; null for any other.
    std::shared_ptr<Skeleton> GetBrawler(int id, bool isNew = false);
    void PutBrawler(int id, std::shared_ptr<Skeleton> node);
    size_t BrawlerSize(int id);
    void CleanBrawlerPool(int id);

protected:
    using Resources = std::set<Resource>;

    virtual Resources _Needed() const = 0;
    static void _RegisterMap(const MapLayout& layout, Resources& into);
    void _Register(const std::optional<ModelResources>& lists, Resources& into);

private:
    // True for resources that this module has loaded itself. Others were loaded before, and aren't released here.
    std::map<Resource, bool> _loaded;
    BulletAnimPool _bullets;
    NodePools::Pools<int, Skeleton> _brawlers;
};
