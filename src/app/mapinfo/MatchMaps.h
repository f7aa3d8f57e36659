// The two maps of the first generation's match, waiting area and field, and what lies where on them. Every question
// is about the map of the present scene state. Called as functions of `GameManager`.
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
    static constexpr float PlayerHeight = 1500; // of the aeroplane

    // While the loading scene stands, so that loading the map takes no pause.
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

    // How far the map can be zoomed out so that it still fills the screen, and in.
    static float getMapMinScale();
    static constexpr float getMapMaxScale() { return 1; }
    // Half of what the screen shows, in map points.
    static float getScreenRadiusX();
    static float getScreenRadiusY();

    // --- Tiles. Nothing outside the map; the second is moved into it instead.

    static std::optional<Vec2> getTileCoordinate(Vec2 point);
    static Vec2 ConverToTilePoint(Vec2 point);
    // Its lower left and its upper left corner.
    static Vec2 getTilePosition(Vec2 tile);
    static Vec2 ConverToMapPoint(Vec2 tile);

    // --- What lies in a rectangle.

    static std::vector<TrapRecord> judgeRectTriggerCollision(const Rect& rect);
    static std::vector<Rect> judgePlayerCollision(const Rect& rect);
    static std::vector<GuideProp> getGuideProps(const Rect& rect);
    static GuideProp* getGuidePropById(int id);
    static std::vector<GuideProp> judgePlayerInGuideProps(Vec2 point);
    // Things on the ground, as far as they have been added; whoever takes one away remembers its key.
    static void addItem(const record::MapItem& item);
    static std::vector<record::MapItem> getItemDatas(const Rect& rect);
    static std::vector<Rect> getBarrierArray(const Rect& rect);
    static std::vector<DynamicRecord> getDynamicDatas(const Rect& rect);
    static std::optional<int> judgeObjectIsInHouse(Vec2 point);
    // The grass tiles in view: their key and kind.
    static std::map<uint32_t, int> InViewGrowthGrass(const Rect& view);

    // --- Random numbers that all clients of a room draw alike: a whole one from `min` up to but not with `max`.

    static void setItemSeed();
    static void setBombSeed();
    static int getItemRandom(int min = 0, int max = 1);
    static int getBombRandom(int min = 0, int max = 1);
    // Puts the match's items on the field, and announces them with INIT_MAP_ALL_ITEMS.
    static void InitMapItem();
};

} // namespace classic
