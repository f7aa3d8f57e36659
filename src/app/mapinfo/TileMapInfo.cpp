#include "app/mapinfo/TileMapInfo.h"

#include <fmt/format.h>

#include "app/manager/GameManager.h"
#include "engine/ColorRect.h"
#include "engine/Files.h"
#include "engine/JsonShapes.h"
#include "engine/Log.h"
#include "engine/Preload.h"
#include "engine/Shapes.h"
#include "engine/Sprite.h"
#include "engine/tilemap/TileMap.h"
#include "engine/ui/StencilClip.h"

namespace classic {
namespace {

// The order of the map's layers; roofs and what is placed at run time stand between them.
constexpr int FloorZ = 1, FlatZ = 2, DecorateZ = 3, DynamicZ = 4, WallZ = 5, HighZ = 6, ShieldZ = 8, DebugZ = 10;

constexpr std::string_view ScenerySheet = "map_d/single";

std::string tileFile(std::string_view kind, int mapId) { return fmt::format("map_d/{}_{}.tmx", kind, mapId); }

// A sprite is turned about its lower-left corner, by quarters.
Rect turnedBox(const Rect& box, float angle) {
    const int quarters = (static_cast<int>(std::lround(angle / 90)) % 4 + 4) % 4;
    switch (quarters) {
        case 1:
            return {box.x, box.y - box.width, box.height, box.width};
        case 2:
            return {box.x - box.width, box.y - box.height, box.width, box.height};
        case 3:
            return {box.x - box.height, box.y, box.height, box.width};
        default:
            return box;
    }
}

DynamicRecord dynamicOf(const Json& row, int tag) {
    const Rect drawn = rectOf(row, 1);
    const float angle = row[7].asFloat();
    const Rect box = turnedBox(drawn, angle);
    return {.id = row[0].asString(),
            .box = box,
            .position = drawn.origin(),
            .isFlippedX = row[5].asBool(),
            .isFlippedY = row[6].asBool(),
            .angle = angle,
            .tag = tag,
            .zorder = GameManager::getZorder(box.y)};
}

// The cells of a rectangle of tiles: column, row, columns, rows.
std::vector<Vec2> cellsOf(const Json& patch) {
    const Rect tiles = rectOf(patch);
    std::vector<Vec2> cells;
    for (float column = tiles.x; column < tiles.right(); ++column) {
        for (float row = tiles.y; row < tiles.top(); ++row) cells.emplace_back(column, row);
    }
    return cells;
}

MapData dataOf(const Json& table) {
    MapData data{.boxList = rectsOf(table["boxList"]), .riverBoxList = rectsOf(table["riverBoxList"])};
    int tag = 0;
    for (const Json& row : table["spriteList"].items()) data.spriteList.push_back(dynamicOf(row, ++tag));
    for (const Json& house : table["houseList"].items()) {
        data.houseList.push_back(
            {.id = house["id"].asInt(), .box = rectsOf(house["box"]), .roof = cellsOf(house["roof"])});
    }
    for (const Json& patch : table["grassList"].items()) {
        for (const Vec2 cell : cellsOf(patch)) {
            data.grassList[GrassKey(static_cast<int>(cell.x), static_cast<int>(cell.y))] = patch[4].asInt(1);
        }
    }
    return data;
}

void order(TileMap& map, std::string_view layer, int z) {
    if (TileLayer* found = map.layer(layer)) found->setZ(z);
}

bool contains(const HouseRecord& house, Vec2 point) {
    return std::ranges::any_of(house.box, [&](const Rect& box) { return box.contains(point); });
}

} // namespace

void TileMapInfo::ReadAhead(Node& loadingScene, std::string_view kind, int mapId) {
    loadingScene.keep(Pictures::loadSheetAsync(ScenerySheet, {}));
    for (const std::string& picture : TileMapData::pictures(tileFile(kind, mapId)))
        loadingScene.keep(Pictures::preloadTexture(picture));
}

std::shared_ptr<TileMapInfo> TileMapInfo::Create(std::string_view kind, int mapId) {
    const std::string table = fmt::format("data/map/{}_{}.json", kind, mapId);
    const std::string tiles = tileFile(kind, mapId);
    if (!Files::exists(table) || !Files::exists(tiles)) {
        logError("[TileMapInfo] no map {}_{}", kind, mapId);
        return nullptr;
    }
    Pictures::loadSheet(ScenerySheet);
    auto map = TileMap::create(tiles);
    // From now on the map itself holds the pictures that were read ahead.
    for (const std::string& picture : TileMapData::pictures(tiles)) Pictures::releaseTexture(picture);
    return std::make_shared<TileMapInfo>(kind, std::move(map), dataOf(Json::readFile(table).value_or(Json())));
}

TileMapInfo::TileMapInfo(std::string_view kind, std::shared_ptr<TileMap> map, MapData data)
    : _kind(kind),
      _map(std::move(map)),
      _data(std::move(data)),
      _floorLayer(_map->addChild(Node::create(), FlatZ)),
      _dynamicLayer(_map->addChild(Node::create(), DynamicZ)),
      _highLayer(_map->addChild(Node::create(), HighZ)) {
    order(*_map, "floor", FloorZ);
    order(*_map, "prepare_base", DecorateZ);
    order(*_map, "decorate", DecorateZ);
    order(*_map, "wall", WallZ);
    initGroundSprite();
}

TileMapInfo::~TileMapInfo() = default;

Size TileMapInfo::getSize() const {
    return {_map->columns() * GameManager::TileSize, _map->rows() * GameManager::TileSize};
}

// What the layer "ground" shows stands among the players.
void TileMapInfo::initGroundSprite() {
    TileLayer* ground = _map->layer("ground");
    if (!ground) return;
    for (int column = 0; column < _map->columns(); ++column) {
        for (int row = 0; row < _map->rows(); ++row) {
            if (const auto tile = ground->spriteAt(column, row)) {
                _dynamicLayer->addChild(tile, GameManager::getZorder(tile->boundingBox().y));
            }
        }
    }
    ground->removeFromParent();
}

void TileMapInfo::initSingleSprite() {
    for (const DynamicRecord& record : _data.spriteList) {
        _dynamicLayer->addChild(Sprite::create("#" + record.id), {.at = record.position, .anchor = Anchor::BottomLeft});
    }
}

std::optional<int> TileMapInfo::getHouseIdByPos(Vec2 point) const {
    const auto& houses = _data.houseList;
    const auto house = std::ranges::find_if(houses, [&](const HouseRecord& record) { return contains(record, point); });
    return house == houses.end() ? std::nullopt : std::optional(house->id);
}

std::optional<int> TileMapInfo::setRoofStateByPos(Vec2 point) const {
    const auto& houses = _data.houseList;
    const auto house = std::find_if(houses.rbegin(), houses.rend(),
                                    [&](const HouseRecord& record) { return contains(record, point); });
    return house == houses.rend() ? std::nullopt : std::optional(house->id);
}

void TileMapInfo::setDebug(bool shown) {
    if (!_debugLayer) {
        if (!shown) return;
        _debugLayer = _map->addChild(Shapes::create(), DebugZ);
        for (const Rect& box : _data.boxList) _debugLayer->addOutline(box, Color::hex(0xffff00), 2);
        for (const Rect& box : _data.riverBoxList) _debugLayer->addOutline(box, Color::hex(0x808000), 2);
        for (const HouseRecord& house : _data.houseList) {
            for (const Rect& box : house.box) _debugLayer->addOutline(box, Color::hex(0x000000), 5);
        }
    }
    _debugLayer->setVisible(shown);
}

void TileMapInfo::initShieldLayer() {
    const auto shield = _map->addChild(StencilClip::create({}), ShieldZ);
    shield->setInverted(true);
    shield->setVisible(false);
    shield->setName("house");
    shield->addChild(ColorRect::create(Color::hex(0x000000).withAlpha(120), getSize()));
}

} // namespace classic
