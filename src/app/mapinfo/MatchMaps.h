// The two maps of the first generation's match, waiting area and field, and what lies where on them. All functions
// refer to the map of the present scene state. Called as functions of `GameManager`.
//
// Map points have their origin at the lower left; tiles count columns from the left and rows from the top.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Geometry.h"

namespace record {
struct MapItem;
}

class Node;

namespace classic {

class MapLayer;
class TileMapInfo;
struct DynamicRecord;
struct GuideProp;
struct TrapRecord;

class MatchMaps {
public:
    static constexpr float TileSize = 128;
    static constexpr float PlayerHeight = 1500; // of the airplane

    // Reads the map's pictures during the loading scene, so that loading the map causes no pause.
    static void readMapAhead(Node& loadingScene);
    static void readGuideMapAhead(Node& loadingScene);
    // False, after a line in the log, when the map id has no files.
    static bool preloadMap();
    static bool preloadGuideMap();
    static void unloadMap();
    static bool IsGuide();

    // Null before a map is loaded.
    static TileMapInfo* getMapInfo();
    static Size getMapSize();        // in tiles
    static Size getMapContentSize(); // in points
    static void setMapLayer(MapLayer* layer);
    static MapLayer* getMapLayer();
    static Vec2 converToMapPosition(Vec2 world);

    // The smallest scale, at which the map still fills the screen, and the largest one.
    static float getMapMinScale();
    static constexpr float getMapMaxScale() { return 1; }
    // Half of what the screen shows, in map points.
    static float getScreenRadiusX();
    static float getScreenRadiusY();

    // --- Tiles. Outside the map the first returns nothing, and the second the nearest tile.

    static std::optional<Vec2> getTileCoordinate(Vec2 point);
    static Vec2 ConverToTilePoint(Vec2 point);
    // The lower-left and the upper-left corner of a tile.
    static Vec2 getTilePosition(Vec2 tile);
    static Vec2 ConverToMapPoint(Vec2 tile);

    // --- What lies in a rectangle.

    static std::vector<TrapRecord> judgeRectTriggerCollision(const Rect& rect);
    static std::vector<Rect> judgePlayerCollision(const Rect& rect);
    static std::vector<GuideProp> getGuideProps(const Rect& rect);
    static GuideProp* getGuidePropById(int id);
    static std::vector<GuideProp> judgePlayerInGuideProps(Vec2 point);
    // Items on the ground, as they were added. None is ever removed: the caller must remember which were taken.
    static void addItem(const record::MapItem& item);
    static std::vector<record::MapItem> getItemDatas(const Rect& rect);
    static std::vector<Rect> getBarrierArray(const Rect& rect);
    static std::vector<DynamicRecord> getDynamicDatas(const Rect& rect);
    static std::optional<int> judgeObjectIsInHouse(Vec2 point);
    // The grass tiles in view: their key and kind.
    static std::map<uint32_t, int> InViewGrowthGrass(const Rect& view);

    // --- Random integers that are the same on all clients of a room, from `min` to below `max`.

    static void setItemSeed();
    static void setBombSeed();
    static int getItemRandom(int min = 0, int max = 1);
    static int getBombRandom(int min = 0, int max = 1);
    // Puts the match's items on the field, and announces them with INIT_MAP_ALL_ITEMS.
    static void InitMapItem();
};

} // namespace classic
