// What a battle keeps loaded, and its pools of nodes: damage numbers, bombs, grass, trees and rocks, and the parts of
// the ground items. The game object registers both maps and all heroes; the loading view loads the list.
#pragma once

#include <array>
#include <deque>
#include <memory>

#include "game/scenes/MatchResources.h"

class BitmapLabel;
class MapBombPrefab;
class Sprite;

class BattleResModule : public MatchResources {
public:
    // A house that was built while loading.
    struct Room {
        int mapId = 0;
        int id = 0;
        std::shared_ptr<Node> roof;
        std::shared_ptr<Node> face;
    };

    static std::shared_ptr<BattleResModule> Create() { return std::make_shared<BattleResModule>(); }
    BattleResModule();
    ~BattleResModule() override;

    // Adds the map's textures and sheets to what is loaded; the battle has two maps.
    void CheckMap(const MapLayout& layout);
    // Every hero can appear, with every gun.
    void LoadBrawlers();
    void ReleaseExist() override;

    // Damage numbers. They stay on the prefab root: a free one waits far off the map.
    std::shared_ptr<BitmapLabel> GetHp(bool isCrit);
    void PutHp(std::shared_ptr<BitmapLabel> label, bool isCrit);
    void CreateHp(bool isCrit);

    // `isNew` makes a node even if the pool holds one. Put a node back when it has done its work; that takes it off
    // its parent.
    std::shared_ptr<MapBombPrefab> GetBomb(bool isNew = false);
    void PutBomb(std::shared_ptr<MapBombPrefab> node);
    size_t BombSize() const { return _bombPool.size(); }
    std::shared_ptr<Sprite> GetGrass(bool isNew = false);
    void PutGrass(std::shared_ptr<Sprite> node);
    size_t GrassSize() const { return _grassPool.size(); }
    // By the picture's id. This pool only holds what was put: null when it is empty.
    std::shared_ptr<Sprite> GetImgObj(int id);
    void PutImgObj(int id, std::shared_ptr<Sprite> node);

    // The parts of a ground item.
    std::shared_ptr<Sprite> GetItemIcon(int id, bool isNew = false);
    void PutItemIcon(int id, std::shared_ptr<Sprite> node);
    std::shared_ptr<Sprite> GetItemShadow(bool isNew = false);
    void PutItemShadow(std::shared_ptr<Sprite> node);
    std::shared_ptr<Sprite> GetItemLight(bool isNew = false);
    void PutItemLight(std::shared_ptr<Sprite> node);

    // The store keeps the record; null for a house that was never put.
    const Room* GetRoom(int mapId, int id) const;
    void PutRoom(Room room);

private:
    Resources _Needed() const override { return _needed; }

    Resources _needed;
    std::array<std::deque<std::shared_ptr<BitmapLabel>>, 2> _hpPools; // normal, critical
    NodePools::Pool<MapBombPrefab> _bombPool;
    NodePools::Pool<Sprite> _grassPool;
    NodePools::Pools<int, Sprite> _imgObjPools;
    NodePools::Pools<int, Sprite> _itemPools;
    NodePools::Pool<Sprite> _shadowPool;
    NodePools::Pool<Sprite> _lightPool;
    std::map<int, std::map<int, Room>> _roomPool; // by map id and house id
};
