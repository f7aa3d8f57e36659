#include "game/prefab/map/info/MapTables.h"

#include <fmt/format.h>

#include <sstream>

#include "engine/Files.h"
#include "engine/JsonShapes.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/GameConfig.h"
#include "game/prefab/map/info/RoomNotation.h"

namespace MapTables {
namespace {

using G_GAME_CONFIG::TILE;

constexpr int FaceTexture = 5, RoofTexture = 6;
constexpr int TileGutter = 2;
constexpr int ImageCount = 15;

struct BattleMap {
    MapLayout layout;
    MapImageTable images;
};

struct State {
    std::optional<std::map<int, MapLayout>> rooms;
    std::map<int, BattleMap> battleMaps;
    std::optional<MapLayout> hub;
    std::optional<HubCollision> hubCollision;
};

State& state() { return Modules::get<State>(); }

Json readFile(std::string_view name) { return Json::readFile(fmt::format("data/map/{}.json", name)).value_or(Json()); }

// A row of tiles is written "column,row column,row ...": squares of the texture, mirrored when "m" follows.
void addTileRow(std::vector<MapTile>& tiles, const std::string& row, Vec2 position, int load) {
    std::istringstream squares(row);
    for (std::string square; squares >> square; position.x += TILE) {
        int column = 0, line = 0;
        char comma = 0;
        std::istringstream(square) >> column >> comma >> line;
        const Vec2 corner = Vec2{column, line} * (TILE + TileGutter) + Vec2{1, 1};
        tiles.push_back({position, square.ends_with('m'), load, {corner, {TILE, TILE}}});
    }
}

// The roof's rows are listed from the top and end just above the front.
MapHouse houseOf(const Json& json) {
    MapHouse house{.id = json["id"].asInt(), .bodys = rectsOf(json["bodys"])};
    const Vec2 corner = pointOf(json["corner"]);
    addTileRow(house.face, json["face"].asString(), corner, FaceTexture);
    size_t height = json["roof"].size();
    for (const Json& row : json["roof"].items()) {
        addTileRow(house.roof, row.asString(), corner + Vec2{0, height-- * TILE}, RoofTexture);
    }
    return house;
}

void addGrassPatch(std::vector<MapGrass>& green, const Rect& patch) {
    // By side (left, middle, right), for the top row and for those below it.
    constexpr int Variants[2][3] = {{0, 1, 5}, {4, 3, 2}};
    for (float y = patch.top() - TILE; y >= patch.y; y -= TILE) {
        for (float x = patch.x; x < patch.right(); x += TILE) {
            const int side = x == patch.x ? 0 : x + TILE < patch.right() ? 1 : 2;
            green.push_back({Variants[y + TILE < patch.top()][side], {x, y}});
        }
    }
}

MapItemArea itemAreaOf(const Json& json) {
    MapItemArea area{json["name"].asString()};
    for (const Json& point : json["points"].items()) area.points.push_back(pointOf(point));
    return area;
}

MapImageTable imagesOf(const Json& json) {
    MapImageTable table;
    for (int number = 1; number <= ImageCount; ++number)
        table.texture.push_back(fmt::format("map_1001_img_{:05}", number));
    for (const Json& object : json["objects"].items()) table.objects.push_back({object[0].asInt(), rectOf(object, 1)});
    return table;
}

const BattleMap* battleMap(int id) {
    if (id != WaitingArea && id != BattleField) return nullptr;
    auto& maps = state().battleMaps;
    if (!maps.contains(id)) {
        const Json file = readFile(std::to_string(id));
        if (file.isNull()) return nullptr;
        maps[id] = {LayoutOf(file), imagesOf(file)};
        maps[id].layout.id = id; // whatever the file says
    }
    return &maps[id];
}

} // namespace

MapLayout LayoutOf(const Json& json) {
    const Vec2 size = pointOf(json["size"]);
    MapLayout map{.id = json["id"].asInt(),
                  .size = {size.x, size.y},
                  .bodys = {rectsOf(json["wall"]), rectsOf(json["throughA"])}};
    for (const Json& entry : json["loadArray"].items())
        map.loadArray.push_back({entry[0].asInt(), entry[1].asString()});
    for (const Json& entry : json["textureMap"].items()) map.textureMap[entry[0].asInt()] = entry[1].asString();
    for (const Json& image : json["imgLayer"].items()) {
        map.imgLayer.push_back(
            {rectOf(image["rect"]), image["gid"].asInt(), image["xf"].asInt() == 1, image["yf"].asInt() == 1});
    }
    for (const Json& trigger : json["triggerAnimLayer"].items()) {
        const Rect rect = rectOf(trigger["rect"]);
        map.triggerAnimLayer.push_back({trigger["type"].asInt(), rect, trigger["z"].asInt(MapZOrder(rect.y)),
                                        rectsOf(trigger["bodys"]), trigger["gid"].asInt()});
    }
    for (const Json& house : json["roomLayer"].items()) map.roomLayer.push_back(houseOf(house));
    for (const Rect& patch : rectsOf(json["green"])) addGrassPatch(map.green, patch);
    for (const Json& area : json["itemAreas"].items()) map.itemAreas.push_back(itemAreaOf(area));
    return map;
}

const MapLayout* Layout(int id) {
    if (const BattleMap* map = battleMap(id)) return &map->layout;
    if (const auto room = Rooms().find(id); room != Rooms().end()) return &room->second;
    logError("[MapTables] there is no map {}", id);
    return nullptr;
}

const MapImageTable* Images(int id) {
    if (const BattleMap* map = battleMap(id)) return &map->images;
    logError("[MapTables] there is no battle map {}", id);
    return nullptr;
}

const std::map<int, MapLayout>& Rooms() {
    auto& rooms = state().rooms;
    if (rooms) return *rooms;
    const auto text = Files::read("data/map/rooms.txt");
    if (!text) logError("[MapTables] data/map/rooms.txt is missing");
    rooms = ParseRooms(text.value_or(""));
    return *rooms;
}

const MapLayout& map_main() {
    auto& hub = state().hub;
    if (!hub) hub = LayoutOf(readFile("main"));
    return *hub;
}

const HubCollision& main_collision() {
    auto& table = state().hubCollision;
    if (table) return *table;
    table.emplace();
    const Json file = readFile("main_collision");
    for (const auto& [name, point] : file["staticItems"].members()) table->staticItems[name] = pointOf(point);
    for (const Json& area : file["trigger"].items()) {
        table->trigger[area["name"].asString()] = {area["x"].asInt(), area["y"].asInt(), area["width"].asInt(),
                                                   area["height"].asInt()};
    }
    return *table;
}

} // namespace MapTables
