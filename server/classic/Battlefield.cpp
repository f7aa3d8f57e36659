#include "server/classic/Battlefield.h"

#include <list>
#include <set>

#include "engine/Files.h"
#include "engine/JsonShapes.h"
#include "game/tables/RoomRandom.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

namespace Types = BattleGameDefined::ItemTypes;

constexpr float TileSize = 128;

Json readMap(std::string_view kind, int mapId) { return readTable(fmt::format("map/{}_{}", kind, mapId)); }

MapLayout layoutOf(const Json& table, int mapId) {
    MapLayout layout{.id = mapId, .size = {table["size"][0].asFloat(), table["size"][1].asFloat()}};
    layout.bodys = {rectsOf(table["boxList"]), rectsOf(table["riverBoxList"])};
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

// A weapon as a battle gun, as strong as its bars say: the damage per second grows with the first bar.
BattleGun gunOf(int id, const WeaponLevelRow& level) {
    constexpr float Weightless = 80, PercentPerWeight = 8;
    const bool isFan = level.maxAngle > 0;
    const float cycle = level.shootCD + (isFan ? 0 : level.minShootCD * (level.perShootNum - 1));
    const float damage = (110 + 1.4f * level.showHit) * cycle / level.perShootNum;
    return {.id = id,
            // Few pellets of a fan hit at once.
            .damage = static_cast<int>(std::lround(damage * (isFan ? 1.5f : 1))),
            .bullets = level.perShootNum,
            .spread = level.maxAngle * Pi / 180,
            .reach = level.range,
            .interval = cycle,
            .reload = level.powerCD,
            .shots = level.itemType == "knife" ? 0 : std::max(1, level.maxPower / level.perShootNum),
            .weight = (Weightless - level.showActive) / PercentPerWeight,
            .level = level.level,
            .traits = GunTraits::in(level.buffs)};
}

int typeOf(const std::string& word) {
    static const std::map<std::string, int> types{
        {"muzzle", Types::Muzzle},    {"sight", Types::Sight},        {"helmet", Types::Helmet},
        {"vest", Types::Vest},        {"shoes", Types::Shoes},        {"box", Types::Box},
        {"treasure_box", Types::Box}, {"airdrop_box", Types::AirBox}, {"bandage", Types::Bandage}};
    if (word.starts_with("grenade")) return Types::Prop;
    const auto found = types.find(word);
    return found == types.end() ? 0 : found->second;
}

// Gear of the levels above the third, which only this generation has, with the values that its clients show.
struct EliteGear {
    int type;
    double first;
    double step;
};
constexpr EliteGear EliteGears[] = {{Types::Muzzle, 20, 10},
                                    {Types::Sight, 20, 5},
                                    {Types::Helmet, 400, 100},
                                    {Types::Vest, 35, 5},
                                    {Types::Shoes, 0.22, 0.02}};

// Plain gear does the same as in the newer battle.
double valueOf(int type, int level) {
    constexpr int FirstElite = 4;
    const EliteGear* elite = level < FirstElite ? nullptr : findIn(EliteGears, type, &EliteGear::type);
    if (elite) return elite->first + elite->step * (level - FirstElite);
    const auto isMeant = [&](const auto& entry) { return entry.second.type == type && entry.second.level == level; };
    const auto plain = std::ranges::find_if(tables().mapItems, isMeant);
    return plain == tables().mapItems.end() ? 0 : plain->second.value;
}

// Seconds that a prop lasts, if the newer battle has no such prop or lets it last longer.
constexpr std::pair<int, float> PropTimes[] = {{PropIds::FireBomb, 4.f}, {PropIds::Cloak, 5.f}};

void addProp(Battlefield& field, int id, const Json& row) {
    const BattlePropDefinition* known = G_Utility::BattleProps(id);
    BattlePropDefinition prop = known ? *known : BattlePropDefinition{.typeUse = BattlePropDefinition::Thrown};
    prop.id = id;
    prop.cd = Pauses::Prop;
    prop.range = row["throwRange"].asFloat();
    prop.explosion = row["explosion"].asFloat();
    prop.sType = field.words.at(id);
    for (const auto& [timed, seconds] : PropTimes) {
        if (timed == id) prop.duration = seconds;
    }
    field.rules.props[id] = prop;
}

void addThings(Battlefield& field) {
    Rulebook& rules = field.rules;
    const Json table = Json::readFile(Files::packageFolder() + "res/weapon/items.json").value_or(Json());
    for (const Json& row : table["itemTable"].items()) {
        const int id = row["id"].asInt();
        const std::string word = row["itemType"].asString();
        const int level = row["level"].asInt(), type = typeOf(word);
        field.words[id] = word;
        rules.things[id] = {.id = id,
                            .type = type,
                            .level = level,
                            .stack = row["stackNumber"].asInt(1),
                            .time = row["openTime"].asFloat() / 1000,
                            .value = level > 0 ? valueOf(type, level) : 0};
        if (type == Types::Prop) addProp(field, id, row);
        if (word == "treasure_box") rules.goldBox = id;
        if (word == "gold") rules.coins = id;
    }
    for (const auto& [id, weapon] : tables().weapons) {
        rules.guns[id] = gunOf(id, weapon.weaponLevels.front());
        if (id != Pan) rules.things[id] = {.id = id, .type = Types::Gun, .level = weapon.quality};
    }
}

std::vector<MapItemArea> areasOf(const Battlefield& field) {
    MapItemArea area{.name = "field"};
    for (const auto& [id, points] : field.itemPoints) {
        for (const Rect& point : points) area.points.push_back(point.origin());
    }
    // Without enough places for items, rivals wouldn't know where to land.
    constexpr size_t Stride = 97;
    const std::vector<Vec2>& spots = field.rules.field.floor->spots();
    for (size_t i = 0; area.points.size() < 20 && i < spots.size(); i += Stride) area.points.push_back(spots[i]);
    return {area};
}

// Sets the rules that depend on the size of the field, and those that differ from the newer battle.
void addRules(Rulebook& rules, Size field) {
    const Vec2 middle = field.center();
    const float reach = std::min(field.width, field.height) / 2;
    rules.heart = Rect::around(middle, {reach, reach});
    // Even over a small map the plane takes its time, and has some way left when its doors open.
    rules.flight = {.speed = std::clamp(reach / 8, 450.f, 900.f),
                    .doorsOpen = 2500,
                    .halfRoute = std::max(reach * 0.9f, 2000.f),
                    .height = 1500,
                    .fallSpeed = 200};
    rules.gas = {{middle, reach * 1.5f},
                 {{reach * 0.62f, 60, 40, 10},
                  {reach * 0.36f, 40, 35, 20},
                  {reach * 0.18f, 30, 25, 35},
                  {reach * 0.07f, 20, 15, 60},
                  {1, 15, 20, 100}}};
    rules.hasRescue = false;
    rules.isCloakFragile = true;
    rules.doKillsRefresh = true;
    rules.lightning = 7297;
    rules.hasBoxesOfTheDead = false;
}

std::unique_ptr<Battlefield> readField(int mapId) {
    constexpr Rect Feet{-27, -2, 54, 34};
    constexpr float WaitingCell = 32, FightCell = 64;
    auto field = std::make_unique<Battlefield>();
    field->mapId = mapId;
    const Json fight = readMap("fight", mapId);
    field->prepare = layoutOf(readMap("prepare", mapId), mapId);
    field->fight = layoutOf(fight, mapId);
    for (const Json& item : fight["items"].items()) {
        for (const Json& point : item["points"].items())
            field->itemPoints[item["id"].asInt()].emplace_back(point[0].asFloat(), point[1].asFloat(), 0, 0);
    }
    for (const Json& trap : fight["traps"].items())
        field->traps.push_back({.name = trap[0].asString(), .box = rectOf(trap, 1)});
    static std::list<Floor> floors;
    const auto floorOf = [&](const MapLayout& layout, float cell) {
        return Rulebook::Ground{&floors.emplace_back(layout, layout.size.center(), cell, Feet), layout.size};
    };

    Rulebook& rules = field->rules;
    rules.waitingArea = floorOf(field->prepare, WaitingCell);
    rules.field = floorOf(field->fight, FightCell);
    rules.isInGrass = [tiles = grassOf(fight), height = field->fight.size.height](Vec2 point) {
        const int column = static_cast<int>(point.x / TileSize);
        return tiles.contains(classic::GrassKey(column, static_cast<int>((height - point.y) / TileSize)));
    };
    addThings(*field);
    rules.itemAreas = areasOf(*field);
    addRules(rules, field->fight.size);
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
    auto wanted = wantedItems();
    std::vector<FieldItem> items;
    for (const classic::PlacedItem& item : classic::placeItems(itemPoints, wanted, random))
        items.push_back({item.key, item.id, {std::floor(item.box.x), std::floor(item.box.y)}});
    return items;
}

BattleGun Battlefield::gunAt(int id, int level) {
    const WeaponRow& weapon = tables().weapons.at(id);
    return gunOf(id, *weapon.levelRow(std::clamp(level, 1, weapon.maxLevel())));
}

const Battlefield& Battlefield::of(int mapId) {
    static std::map<int, std::unique_ptr<Battlefield>> fields;
    std::unique_ptr<Battlefield>& field = fields[mapId];
    if (!field) field = readField(mapId);
    return *field;
}

} // namespace server
