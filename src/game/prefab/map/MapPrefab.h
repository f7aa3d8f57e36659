// The ground of a dungeon room: tiles, walls and water, the pieces that stand on it, and its doors. One object serves a
// whole run; the game object rebuilds it for every level.
#pragma once

#include <vector>

#include "engine/Node.h"
#include "game/prefab/map/MapPieces.h"

class MapDoorPrefab;
struct MapLayout;
struct MapTrigger;

class MapPrefab : public Node {
public:
    static std::shared_ptr<MapPrefab> Create();

    // Replaces the room. The layout must outlive it, and its sheets should be loaded.
    void UpdateMap(const MapLayout& layout);
    // The doors of all rooms built from now on open red, as in the endless levels.
    void SetRed() { _red = true; }
    // For a dungeon's last room: moves its exit door aside, which now leads to endless levels, and adds a door that
    // ends the run.
    void Endless();
    // Replaces every exit door by one that ends the run.
    void OverDoor();
    // 0 before the first room.
    int Id() const;
    void Clean();
    void Destory();

private:
    void AddOverDoor(const MapTrigger& entry);

    const MapLayout* _layout = nullptr;
    bool _red = false;
    MapPieces _pieces;
    std::vector<Weak<MapDoorPrefab>> _exitDoors;
};
