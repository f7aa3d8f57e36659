#include "app/mapinfo/MatchMaps.h"

#include "app/events/ClassicMapEvents.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/mapinfo/QuadTree.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/trigger/TriggerFactory.h"
#include "engine/Director.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Pictures.h"
#include "engine/tilemap/TileMap.h"
#include "game/tables/RoomRandom.h"

namespace classic {
namespace {

constexpr int GuideMapId = 1001;
constexpr float MinScale = 0.22F;

// An item on the ground, with the field `box` that QuadTree needs.
struct GroundItem {
    record::MapItem item;
    Rect box;
};

struct Ground {
    explicit Ground(std::shared_ptr<TileMapInfo> mapInfo)
        : info(std::move(mapInfo)),
          rivers(extent()),
          traps(extent()),
          scenery(extent()),
          items(extent()),
          boards(extent()) {
        for (const Rect& river : info->getRiverBoxList()) rivers.insert(river);
        for (const DynamicRecord& record : info->getSingleList()) scenery.insert(record);
        for (const MapObject& object : info->getMap().objects("trigger")) {
            traps.insert(TriggerFactory::createRectByData({.name = object.name, .box = object.box}));
        }
        if (!info->getMap().objects("trigger").empty()) Pictures::loadSheet("map_d/traps");
    }

    Rect extent() const { return {{}, info->getSize()}; }

    void addBoards() {
        int id = 0;
        for (const MapObject& object : info->getMap().objects("guid")) {
            if (std::atoi(object.type.c_str()) != 1) continue;
            const auto prop = object.properties.find("prop");
            boards.insert({.id = ++id,
                           .type = 1,
                           .prop = prop == object.properties.end() ? 0 : std::atoi(prop->second.c_str()),
                           .box = object.box});
        }
    }

    std::shared_ptr<TileMapInfo> info;
    QuadTree<Rect> rivers;
    QuadTree<TrapRecord> traps;
    QuadTree<DynamicRecord> scenery;
    QuadTree<GroundItem> items;
    QuadTree<GuideProp> boards;
};

struct State {
    std::unique_ptr<Ground> prepare;
    std::unique_ptr<Ground> fight;
    bool isGuide = false;
    Weak<MapLayer> mapLayer;
    RoomRandom itemRandom;
    RoomRandom bombRandom;
};
State& state() { return Modules::get<State>(); }

bool isWaitingArea() { return GameManager::getSceneState() == 1; }
Ground* ground() { return isWaitingArea() ? state().prepare.get() : state().fight.get(); }

template <class T, class Find>
std::vector<T> ask(Find find) {
    const Ground* here = ground();
    return here ? find(*here) : std::vector<T>{};
}

float radius(float screen) {
    const MapLayer* layer = state().mapLayer.get();
    return screen / 2 / (layer ? layer->scale() : 1);
}

} // namespace

void MatchMaps::readMapAhead(Node& loadingScene) {
    for (const std::string_view kind : {"prepare", "fight"})
        TileMapInfo::ReadAhead(loadingScene, kind, GameManager::getMapId());
}

void MatchMaps::readGuideMapAhead(Node& loadingScene) { TileMapInfo::ReadAhead(loadingScene, "guide", GuideMapId); }

bool MatchMaps::preloadMap() {
    const int mapId = GameManager::getMapId();
    auto prepare = TileMapInfo::Create("prepare", mapId);
    auto fight = TileMapInfo::Create("fight", mapId);
    if (!prepare || !fight) return false;
    state().isGuide = false;
    state().prepare = std::make_unique<Ground>(std::move(prepare));
    state().prepare->addBoards();
    state().fight = std::make_unique<Ground>(std::move(fight));
    return true;
}

bool MatchMaps::preloadGuideMap() {
    auto guide = TileMapInfo::Create("guide", GuideMapId);
    if (!guide) return false;
    GameManager::setSceneState(1);
    state().isGuide = true;
    state().prepare = std::make_unique<Ground>(std::move(guide));
    return true;
}

void MatchMaps::unloadMap() {
    state().prepare.reset();
    state().fight.reset();
}

bool MatchMaps::IsGuide() { return state().isGuide; }

TileMapInfo* MatchMaps::getMapInfo() {
    // Nobody returns to the waiting area, so its map can go.
    if (!isWaitingArea() && state().fight) state().prepare.reset();
    return ground() ? ground()->info.get() : nullptr;
}

Size MatchMaps::getMapSize() {
    if (const Ground* here = ground()) {
        const TileMap& map = here->info->getMap();
        return {static_cast<float>(map.columns()), static_cast<float>(map.rows())};
    }
    return isWaitingArea() ? Size{29, 29} : Size{120, 120};
}

Size MatchMaps::getMapContentSize() {
    const Size tiles = getMapSize();
    return {tiles.width * TileSize, tiles.height * TileSize};
}

void MatchMaps::setMapLayer(MapLayer* layer) { state().mapLayer = layer; }
MapLayer* MatchMaps::getMapLayer() { return state().mapLayer.get(); }

Vec2 MatchMaps::converToMapPosition(Vec2 world) {
    const MapLayer* layer = getMapLayer();
    return layer ? layer->DynamicLayer().toLocal(world) : world;
}

float MatchMaps::getMapMinScale() {
    const Size map = getMapContentSize();
    const Size screen = Director::size();
    if (map.width * MinScale < screen.width) return screen.width / map.width;
    if (map.height * MinScale < screen.height) return screen.height / map.height;
    return MinScale;
}

float MatchMaps::getScreenRadiusX() { return radius(Director::size().width); }
float MatchMaps::getScreenRadiusY() { return radius(Director::size().height); }

std::optional<Vec2> MatchMaps::getTileCoordinate(Vec2 point) {
    const Size map = getMapSize();
    const Vec2 tile{std::floor(point.x / TileSize), std::floor((map.height * TileSize - point.y) / TileSize)};
    if (tile.x < 0 || tile.y < 0 || tile.x >= map.width || tile.y >= map.height) return {};
    return tile;
}

Vec2 MatchMaps::ConverToTilePoint(Vec2 point) {
    const Size map = getMapSize();
    return {std::clamp(std::floor(point.x / TileSize), 0.F, map.width - 1),
            std::clamp(std::floor((map.height * TileSize - point.y) / TileSize), 0.F, map.height - 1)};
}

Vec2 MatchMaps::getTilePosition(Vec2 tile) { return ConverToMapPoint({tile.x, tile.y + 1}); }
Vec2 MatchMaps::ConverToMapPoint(Vec2 tile) { return {tile.x * TileSize, (getMapSize().height - tile.y) * TileSize}; }

std::vector<TrapRecord> MatchMaps::judgeRectTriggerCollision(const Rect& rect) {
    return ask<TrapRecord>([&](const Ground& here) { return here.traps.retrieve(rect); });
}
std::vector<Rect> MatchMaps::judgePlayerCollision(const Rect& rect) {
    return ask<Rect>([&](const Ground& here) { return here.rivers.retrieve(rect); });
}
// Always empty: only walls stop bullets, and they do so as bodies in the physics world.
std::vector<Rect> MatchMaps::getBarrierArray(const Rect& /*rect*/) { return {}; }
std::vector<DynamicRecord> MatchMaps::getDynamicDatas(const Rect& rect) {
    return ask<DynamicRecord>([&](const Ground& here) { return here.scenery.retrieve(rect); });
}

std::vector<GuideProp> MatchMaps::getGuideProps(const Rect& rect) {
    return isWaitingArea() ? ask<GuideProp>([&](const Ground& here) { return here.boards.retrieve(rect); })
                           : std::vector<GuideProp>{};
}
GuideProp* MatchMaps::getGuidePropById(int id) {
    if (!state().prepare) return nullptr;
    auto& boards = state().prepare->boards.objects();
    return findIn(boards, id, &GuideProp::id);
}
std::vector<GuideProp> MatchMaps::judgePlayerInGuideProps(Vec2 point) {
    const Rect reader{point.x + 25, point.y + 70, 50, 60};
    // A board is read from an area to the upper right of its box, so the first search covers a wider area.
    std::vector<GuideProp> props = getGuideProps(reader.grown(MatchMaps::TileSize));
    std::erase_if(props, [&](const GuideProp& prop) {
        return !Rect{prop.box.center(), prop.box.size()}.intersects(reader);
    });
    return props;
}

void MatchMaps::addItem(const record::MapItem& item) {
    constexpr Size Extent{32, 32};
    if (Ground* here = ground()) here->items.insert({item, {{item.x, item.y}, Extent}});
}
std::vector<record::MapItem> MatchMaps::getItemDatas(const Rect& rect) {
    std::vector<record::MapItem> items;
    if (const Ground* here = ground()) {
        for (const GroundItem& found : here->items.retrieve(rect)) items.push_back(found.item);
    }
    return items;
}

std::optional<int> MatchMaps::judgeObjectIsInHouse(Vec2 point) {
    const Ground* here = ground();
    return here ? here->info->setRoofStateByPos(point) : std::nullopt;
}

std::map<uint32_t, int> MatchMaps::InViewGrowthGrass(const Rect& view) {
    std::map<uint32_t, int> found;
    const Ground* here = ground();
    if (!here) return found;
    const auto& grass = here->info->GrowthGrass();
    const Vec2 start = ConverToTilePoint(view.origin());
    const Size map = getMapSize();
    const float columns = std::min(map.width, std::ceil(view.width / TileSize));
    const float rows = std::min(map.height, std::ceil(view.height / TileSize));
    for (int i = 0; i <= columns; ++i) {
        for (int j = 0; j <= rows; ++j) {
            const int row = static_cast<int>(start.y) - j;
            if (row < 0) break;
            if (const auto tile = grass.find(GrassKey(static_cast<int>(start.x) + i, row)); tile != grass.end()) {
                found.insert(*tile);
            }
        }
    }
    return found;
}

void MatchMaps::setItemSeed() { state().itemRandom = RoomRandom(GameManager::getRoomId()); }
void MatchMaps::setBombSeed() { state().bombRandom = RoomRandom(GameManager::getRoomId()); }
int MatchMaps::getItemRandom(int min, int max) { return state().itemRandom.draw(min, max); }
int MatchMaps::getBombRandom(int min, int max) { return state().bombRandom.draw(min, max); }

void MatchMaps::InitMapItem() {
    std::map<int, std::vector<Rect>> points;
    if (const Ground* field = state().fight.get()) {
        for (const MapObject& object : field->info->getMap().objects("item")) {
            points[std::atoi(object.type.c_str())].push_back(object.box);
        }
    }
    auto wanted = DataManager::getMapItemData();
    const std::vector<PlacedItem> items = placeItems(std::move(points), wanted, state().itemRandom);
    DataManager::setMapItemData(wanted);
    std::vector<record::MapItem> placed;
    for (const PlacedItem& item : items) {
        const auto row = DataManager::getItemData(item.id);
        if (!row) {
            logError("[MatchMaps] item {} has no row", item.id);
            continue;
        }
        placed.push_back({.id = item.id,
                          .key = item.key,
                          .x = static_cast<int16_t>(item.box.x),
                          .y = static_cast<int16_t>(item.box.y),
                          .number = 1,
                          .level = static_cast<int16_t>(row->level),
                          .itemType = row->itemType});
    }
    for (const record::MapItem& item : placed) addItem(item);
    EventManager::dispatchEvent(INIT_MAP_ALL_ITEMS{.item = &placed});
}

} // namespace classic
