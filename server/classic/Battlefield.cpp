#include "server/classic/Battlefield.h"

#include <list>
#include <set>

#include "app/mapinfo/MapRecords.h"
#include "app/mapinfo/RoomRandom.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

namespace Types = BattleGameDefined::ItemTypes;

constexpr float TileSize = 128;
constexpr int FirstMap = 1001;

std::string mapName(std::string_view kind, int mapId) { return fmt::format("{}_{}", kind, mapId); }

std::string tilesOf(std::string_view kind, int mapId) {
    return fmt::format("{}res/map_d/{}.tmx", Files::packageFolder(), mapName(kind, mapId));
}

std::vector<Rect> rectanglesOf(const Json& list) {
    std::vector<Rect> rects;
    for (const Json& row : list.items())
        rects.emplace_back(row[0].asFloat(), row[1].asFloat(), row[2].asFloat(), row[3].asFloat());
    return rects;
}

MapLayout layoutOf(const Json& table, int mapId, Size size) {
    MapLayout layout{.id = mapId, .size = size};
    layout.bodys = {rectanglesOf(table["boxList"]), rectanglesOf(table["riverBoxList"])};
    return layout;
}

std::set<uint32_t> grassOf(const Json& table) {
    std::set<uint32_t> tiles;
    for (const Json& patch : table["grassList"].items()) {
        const int left = patch[0].asInt(), top = patch[1].asInt();
        for (int column = left; column < left + patch[2].asInt(); ++column) {
            for (int row = top; row < top + patch[3].asInt(); ++row) tiles.insert(classic::GrassKey(column, row));
        }
    }
    return tiles;
}

// What a shot of a weapon does, so that its bars tell the truth: the damage of a second grows with the first one.
BattleGun gunOf(const WeaponRow& weapon) {
    const WeaponLevelRow& level = weapon.weaponLevels.front();
    const bool isFan = level.maxAngle > 0;
    const float cycle = level.shootCD + (isFan ? 0 : level.minShootCD * (level.perShootNum - 1));
    const float damage = (110 + 1.4f * level.showHit) * cycle / level.perShootNum;
    return {.id = weapon.id,
            // Few pellets of a fan hit at once.
            .damage = static_cast<int>(std::lround(damage * (isFan ? 1.5f : 1))),
            .bullets = level.perShootNum,
            .spread = level.maxAngle * Pi / 180,
            .reach = level.range,
            .interval = cycle,
            .reload = level.powerCD,
            .shots = level.itemType == "knife" ? 0 : std::max(1, level.maxPower / level.perShootNum),
            .weight = 0};
}

void addThings(Rulebook& rules) {
    constexpr int SupplyCrate = 4003, GoldBox = 4005;
    rules.things = tables().mapItems;
    for (const int box : {SupplyCrate, GoldBox})
        rules.things[box] = {.id = box, .type = Types::Box, .level = 1, .time = 2};
    for (const auto& [id, weapon] : tables().weapons) {
        rules.guns[id] = gunOf(weapon);
        if (id != Pan) rules.things[id] = {.id = id, .type = Types::Gun, .level = weapon.quality};
    }
    for (const auto& [id, thing] : rules.things) {
        const BattlePropDefinition* prop = G_Utility::BattleProps(id);
        if (!prop) continue;
        rules.props[id] = *prop;
        rules.props[id].cd = Pauses::Prop;
    }
}

std::vector<MapItemArea> areasOf(const Battlefield& field) {
    MapItemArea area{.name = "field"};
    for (const auto& [id, points] : field.itemPoints) {
        for (const Rect& point : points) area.points.push_back(point.origin());
    }
    // Nobody would know where to land.
    constexpr size_t Stride = 97;
    const std::vector<Vec2>& spots = field.rules.field.floor->spots();
    for (size_t i = 0; area.points.size() < 20 && i < spots.size(); i += Stride) area.points.push_back(spots[i]);
    return {area};
}

std::unique_ptr<Battlefield> readField(int mapId) {
    constexpr int WaitingTiles = 29, FightTiles = 120;
    constexpr Rect Feet{-27, -2, 54, 34};
    constexpr float WaitingCell = 32, FightCell = 64;
    auto field = std::make_unique<Battlefield>();
    field->mapId = mapId;
    Size waitingSize{WaitingTiles * TileSize, WaitingTiles * TileSize};
    Size fightSize{FightTiles * TileSize, FightTiles * TileSize};
    if (const std::string file = tilesOf("prepare", mapId); Files::exists(file)) {
        if (const auto tiles = TileMapData::readObjects(file)) waitingSize = tiles->size();
    }
    if (const std::string file = tilesOf("fight", mapId); Files::exists(file)) {
        if (auto tiles = TileMapData::readObjects(file)) {
            fightSize = tiles->size();
            for (const MapObject& object : tiles->objectGroups["item"])
                field->itemPoints[std::atoi(object.type.c_str())].push_back(object.box);
            field->traps = tiles->objectGroups["trigger"];
        }
    }

    const Json fight = readTable("map/" + mapName("fight", mapId));
    field->prepare = layoutOf(readTable("map/" + mapName("prepare", mapId)), mapId, waitingSize);
    field->fight = layoutOf(fight, mapId, fightSize);
    static std::list<Floor> floors;
    const auto floorOf = [&](const MapLayout& layout, float cell) {
        return Rulebook::Ground{&floors.emplace_back(layout, layout.size.center(), cell, Feet), layout.size};
    };

    Rulebook& rules = field->rules;
    rules.waitingArea = floorOf(field->prepare, WaitingCell);
    rules.field = floorOf(field->fight, FightCell);
    const Vec2 middle = fightSize.center();
    const float reach = std::min(fightSize.width, fightSize.height) / 2;
    rules.heart = Rect::around(middle, {reach, reach});
    rules.isInGrass = [tiles = grassOf(fight), height = fightSize.height](Vec2 point) {
        const int column = static_cast<int>(point.x / TileSize);
        return tiles.contains(classic::GrassKey(column, static_cast<int>((height - point.y) / TileSize)));
    };
    addThings(rules);
    rules.itemAreas = areasOf(*field);
    rules.flight = {.speed = 900, .doorsOpen = 2500, .halfRoute = reach * 0.9f, .height = 1500, .fallSpeed = 200};
    rules.gas = {{middle, reach * 1.5f},
                 {{reach * 0.62f, 60, 40, 10},
                  {reach * 0.36f, 40, 35, 20},
                  {reach * 0.18f, 30, 25, 35},
                  {reach * 0.07f, 20, 15, 60},
                  {1, 15, 20, 100}}};
    rules.hasRescue = false;
    rules.hasBoxesOfTheDead = false;
    return field;
}

} // namespace

std::vector<record::MapItemCreateEntity> Battlefield::wantedItems() const {
    constexpr int OfFivePoints = 3;
    std::vector<record::MapItemCreateEntity> wanted;
    for (const auto& [id, points] : itemPoints) {
        const int count = (static_cast<int>(points.size()) * OfFivePoints + 4) / 5;
        if (rules.things.contains(id)) wanted.push_back({.id = id, .num = count});
    }
    return wanted;
}

std::vector<FieldItem> Battlefield::placedItems(int roomId) const {
    classic::RoomRandom random(roomId);
    std::vector<FieldItem> items;
    for (const classic::PlacedItem& item : classic::placeItems(itemPoints, wantedItems(), random))
        items.push_back({item.key, item.id, {std::floor(item.box.x), std::floor(item.box.y)}});
    return items;
}

const Battlefield& Battlefield::of(int mapId) {
    static std::map<int, std::unique_ptr<Battlefield>> fields;
    std::unique_ptr<Battlefield>& field = fields[mapId];
    if (!field) field = readField(mapId);
    return *field;
}

const std::vector<int>& Battlefield::mapIds() {
    static const std::vector<int> ids = [] {
        std::vector<int> found{FirstMap};
        if (Files::exists(tilesOf("fight", FirstMap + 1))) found.push_back(FirstMap + 1);
        return found;
    }();
    return ids;
}

} // namespace server
