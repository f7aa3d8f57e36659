// A map of the last-one-standing battle: the waiting area or the field. Its entity holds the components of the world
// that the whole battle shares: grass, houses, ground items, the view grid and the bombing area. It also zooms out
// while the followed entity is in the air.
#pragma once

#include <string>

#include "game/esc/BasePrefab.h"
#include "game/prefab/map/MapPieces.h"

struct GC_SYN_ITEMS;
struct MapLayout;

class BattleMapPrefab : public BasePrefab {
public:
    // Creates an empty map. The game object adds it to the prefab root, and builds only one map at a time.
    static std::shared_ptr<BattleMapPrefab> Create();
    BattleMapPrefab();

    // Builds the map. Call it only once. The layout must outlive the map.
    void UpdateMap(const MapLayout& layout);
    // 0 before UpdateMap.
    int Id() const;
    bool IsRuning() const { return _mapInfo != nullptr; }

    void OnUpdate(float tick, float dt) override;

    void Clean();
    void Destory();

    // For the developer: how many items of which kind lie in each item area.
    std::string _DumpTestMap(const GC_SYN_ITEMS& data) const;

private:
    void _AddGround(int id);
    void _AddViewGrid(Size size);
    void _AddGrass(const MapLayout& layout);
    void _AddHouses(const MapLayout& layout);

    const MapLayout* _mapInfo = nullptr;
    bool _stopScale = false; // the player has landed
    MapPieces _pieces;
};
