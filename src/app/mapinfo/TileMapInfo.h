// One map of the first generation's match: its tiles, and the table of what stands on them.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "app/mapinfo/MapRecords.h"
#include "engine/Node.h"

class Shapes;
class TileMap;

namespace classic {

class TileMapInfo {
public:
    // `kind`: "prepare", "fight" or "guide". Reads the pictures on other threads while the loading scene stands.
    static void ReadAhead(Node& loadingScene, std::string_view kind, int mapId);
    // Null, after a line in the log, when the map has no files.
    static std::shared_ptr<TileMapInfo> Create(std::string_view kind, int mapId);
    TileMapInfo(std::string_view kind, std::shared_ptr<TileMap> map, MapData data);
    ~TileMapInfo();

    const std::string& Tag() const { return _kind; }
    TileMap& getMap() const { return *_map; }
    Size getSize() const;

    // Layers for things placed at run time: below, among and above the players.
    Node& getFloorLayer() const { return *_floorLayer; }
    Node& getDynamicLayer() const { return *_dynamicLayer; }
    Node& getHighLayer() const { return *_highLayer; }

    const std::vector<DynamicRecord>& getSingleList() const { return _data.spriteList; }
    const std::vector<Rect>& getBoxList() const { return _data.boxList; }
    const std::vector<Rect>& getRiverBoxList() const { return _data.riverBoxList; }
    const std::vector<HouseRecord>& HouseList() const { return _data.houseList; }
    const std::map<uint32_t, int>& GrowthGrass() const { return _data.grassList; }

    // If houses overlap, this returns the first one, and `setRoofStateByPos` the last one.
    std::optional<int> getHouseIdByPos(Vec2 point) const;
    std::optional<int> setRoofStateByPos(Vec2 point) const;

    // Outlines of the walls, rivers and houses.
    void setDebug(bool shown);
    // A hidden layer that darkens the whole map; and the scenery as plain sprites.
    void initShieldLayer();
    void initSingleSprite();

private:
    void initGroundSprite();

    std::string _kind;
    std::shared_ptr<TileMap> _map;
    MapData _data;
    std::shared_ptr<Node> _floorLayer;
    std::shared_ptr<Node> _dynamicLayer;
    std::shared_ptr<Node> _highLayer;
    std::shared_ptr<Shapes> _debugLayer;
};

} // namespace classic
