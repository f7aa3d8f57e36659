// The pieces of scenery that stand among the players, as far as the camera shows them, and the roofs of the houses.
#pragma once

#include <map>

#include "app/layer/map/MapPart.h"

namespace classic {

class DynamicNode;
class RoofMask;
class RoofPrefab;
class TileMapInfo;

class MapScenery : public MapPart {
public:
    using MapPart::MapPart;
    ~MapScenery() override;

    // Covers the houses of a map that has just been loaded.
    void addRoofs(const TileMapInfo& info);
    void updateDynamicData();
    // Opens the house that the followed player stands in.
    void updateHouse(const Player& followed);
    // Trees and the like turn see-through while the followed player stands behind them.
    void seeThrough(const Player& followed) const;
    void Clear() override;

private:
    Rect _shown;
    std::map<int, std::shared_ptr<DynamicNode>> _dynamicNodes; // by the record's tag
    std::map<int, std::shared_ptr<RoofPrefab>> _roofs;         // by house
    std::shared_ptr<RoofMask> _mask;
    std::optional<int> _openHouse;
};

} // namespace classic
