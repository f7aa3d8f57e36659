// What a dungeon run keeps loaded: the sheets and skeletons of its room, heroes and monsters, and its pools of nodes.
// The game object registers what a level needs; the loading views then load the difference to the level before.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "game/GameDefined.h"
#include "game/prefab/bullet/anim/BulletAnimPool.h"
#include "varogame/NodePools.h"

class Skeleton;
struct MapLayout;
struct ModelEntry;

class GameResModule {
public:
    struct Resource {
        G_GameDefined::ResTypes type = G_GameDefined::ResTypes::Plist;
        std::string path; // without its ending

        auto operator<=>(const Resource&) const = default;
    };

    // The sheets of every run, in "plist/".
    static constexpr std::string_view RunSheets[] = {"ui_public",     "ui_game",       "ui_game_effect",
                                                     "ui_game_grow",  "ui_photos",     "effect_flash",
                                                     "ui_equip_icon", "equip_effect1", "equip_effect2"};

    static std::shared_ptr<GameResModule> Create() { return std::make_shared<GameResModule>(); }
    GameResModule();

    // These two replace what the previous level registered; a hero's resources stay for the run.
    void CheckMap(const MapLayout& layout);
    void LoadAllMonsters(const std::vector<int>& monsterIds);
    void LoadHeroSource(int heroId, int gunId);

    // Registered and not loaded yet; loaded and no longer registered.
    std::vector<Resource> LoadTextureDict() const;
    std::vector<Resource> RemoveTextureDict() const;
    void Load(const Resource& resource);
    void Release(const Resource& resource);
    void ReleaseExist();
    void Exit();

    // Its nodes return by themselves.
    BulletAnimPool& Bullets() { return _bullets; }

    // The skeleton of a registered hero or monster, by its model id; null for any other.
    std::shared_ptr<Skeleton> GetBrawler(int id, bool isNew = false);
    void PutBrawler(int id, std::shared_ptr<Skeleton> node);
    size_t BrawlerSize(int id);
    void CleanBrawlerPool(int id);

private:
    using Resources = std::set<Resource>;

    void _Register(const ModelEntry* entry, Resources& into);
    Resources _Needed() const;

    Resources _run;
    Resources _room;
    Resources _monsters;
    std::vector<int> _monsterIds;
    // True for what this module loaded itself; the rest was there already, and is somebody else's to release.
    std::map<Resource, bool> _loaded;
    BulletAnimPool _bullets;
    NodePools::Pools<int, Skeleton> _brawlers;
};
