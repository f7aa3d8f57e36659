#include "game/tables/GameData.h"

#include "Settings.h"
#include "engine/Files.h"
#include "engine/Find.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/Enums.h"
#include "game/tables/DataRow.h"

namespace G_Utility {
namespace {

constexpr BattlePropDefinition Props[] = {
    {5019, BattlePropDefinition::Thrown, 4, 455, 140, 0, 10, "grenade_0", 30},    // grenade
    {5021, BattlePropDefinition::Thrown, 4, 455, 140, 0, 10, "grenade_2", 31},    // flash grenade
    {5022, BattlePropDefinition::Thrown, 5, 455, 60, 0, 10, "grenade_3", 32},     // trap
    {5023, BattlePropDefinition::UsedOnTheSpot, 10, 0, 0, 5, 10, "grenade_4", 0}, // shield
    {5025, BattlePropDefinition::UsedOnTheSpot, 5, 0, 0, 3, 10, "grenade_5", 0},  // speed boots
    {5026, BattlePropDefinition::UsedOnTheSpot, 8, 0, 0, 10, 10, "grenade_6", 0}, // invisibility cloak
};

BuffDefinition readBuff(DataRow& row) {
    BuffDefinition buff{.id = row.Int("id"),
                        .forever = row.Bool("forever", true),
                        .effect = row.Bool("effect", true),
                        .inBar = row.Bool("inBar", true),
                        .skill = row.Bool("skill", false),
                        .stack = row.Int("stack", 0),
                        .maxStack = row.Int("maxStack", 0),
                        .duration = row.Float("duration", 0),
                        .cd = row.Float("cd", 0)};
    row.Each("array", [&](DataRow& value) {
        buff.array.push_back(
            {value.Int("type"), value.Int("stack"), value.Int("sign"), value.Number("value"), value.Int("order")});
    });
    return buff;
}

GrowData readGrow(DataRow& row) {
    GrowData grow{
        .id = row.Int("id"), .type = row.Int("type"), .value = row.Int("value", 0), .maxPicks = row.Int("maxPicks", 1)};
    for (const Json& gun : row.Raw("guns").items()) grow.guns.push_back(gun.asInt());
    return grow;
}

MapItemData readMapItem(DataRow& row) {
    return {row.Int("id"),       row.Int("type"),      row.Int("level", 0),
            row.Int("stack", 1), row.Float("time", 0), row.Number("value", 0)};
}

RaidsData readRaids(DataRow& row) {
    RaidsData dungeon{.raids = row.Int("raids"), .gunChip = row.Int("gunChip", 0)};
    dungeon.count = std::max(0, static_cast<int>(row.Raw("levels").size()) - 1);
    row.Each("levels", [&](DataRow& level) { dungeon.visible[level.Int("lv")] = level.Bool("visible", false); });
    row.Each("awards", [&](DataRow& award) { dungeon.awards.push_back({award.Int("id"), dungeon.raids}); });
    return dungeon;
}

GrowUpLevel readLevel(DataRow& row) { return {row.Int("level", 0), row.Int("min")}; }

FirstPayAward readFirstAward(DataRow& row) {
    return {row.Int("index"),    row.Int("goodsId"),  row.Int("goodsType"),
            row.Int("level", 0), row.Int("group", 0), row.Int("goodsNum")};
}

template <class Record>
std::vector<Record> rowsOf(const Json& list, std::string_view table, std::string_view key, Record (*read)(DataRow&)) {
    std::vector<Record> rows;
    DataRow::ReadList(list, table, key, [&](DataRow& row) {
        Record record = read(row);
        if (row.Valid()) rows.push_back(std::move(record));
    });
    return rows;
}

std::vector<FirstPayAward> readFirstAwardRows(const Json& list) {
    return rowsOf(list, "firstPayAward", "index", readFirstAward);
}

template <class Record>
const std::vector<Record>& cachedList(std::string_view table, std::vector<Record> (*read)(const Json&)) {
    auto& list = Modules::get<std::optional<std::vector<Record>>>();
    if (list) return *list;
    const auto file = ReadData(table);
    return list.emplace(file ? read(*file) : std::vector<Record>());
}

template <class Record>
const std::map<int, Record>& cachedMap(std::string_view table, int Record::*key,
                                       std::vector<Record> (*read)(const Json&)) {
    auto& map = Modules::get<std::optional<std::map<int, Record>>>();
    if (map) return *map;
    map.emplace();
    if (const auto file = ReadData(table)) {
        for (Record& record : read(*file)) (*map)[record.*key] = std::move(record);
    }
    return *map;
}

// The id under which the first-payment table lists a reward.
int goodsIdOf(int itemType, int itemId) {
    if (itemType == ItemType::GEM || itemType == ItemType::GOLD || itemType == ItemType::WEAPONS_PIECE) return 0;
    return itemType == ItemType::EQUIP ? itemId / 1000 : itemId;
}

} // namespace

std::optional<Json> ReadData(std::string_view name, std::optional<bool> audit) {
    std::string path = fmt::format("data/audit/{}.json", name);
    const bool review = audit.value_or(Settings::current().server == Settings::StoreReview);
    if (!review || !Files::exists(path)) path = fmt::format("data/prod/{}.json", name);
    if (Files::exists(path)) return Json::readFile(path);
    logInfo("G_Utility.ReadData({}) fail!", name);
    return std::nullopt;
}

std::vector<BuffDefinition> readBuffRows(const Json& list) { return rowsOf(list, "buff", "id", readBuff); }
std::vector<GrowData> readGrowRows(const Json& list) { return rowsOf(list, "grow", "id", readGrow); }
std::vector<GrowUpLevel> readLevelRows(const Json& list) { return rowsOf(list, "growUpExp", "min", readLevel); }
std::vector<MapItemData> readMapItemRows(const Json& list) { return rowsOf(list, "map_items", "id", readMapItem); }
std::vector<RaidsData> readRaidsRows(const Json& list) { return rowsOf(list, "mapShowGroups", "raids", readRaids); }

void LoadMatchTables() {
    BuffData();
    AllGrowData();
    AllMapItems();
    MapRaidsData();
}

const std::map<int, BuffDefinition>& BuffData() { return cachedMap("buff", &BuffDefinition::id, readBuffRows); }

const BuffDefinition* GetBuff(int id) { return findIn(BuffData(), id); }

const std::map<int, GrowData>& AllGrowData() { return cachedMap("grow", &GrowData::id, readGrowRows); }

const GrowData* GetGrowData(int id) { return findIn(AllGrowData(), id); }

const std::map<int, MapItemData>& AllMapItems() { return cachedMap("map_items", &MapItemData::id, readMapItemRows); }

const MapItemData* GetMapItems(int id) {
    const MapItemData* item = findIn(AllMapItems(), id);
    if (!item) logInfo("未知类型 [G_Utility] GetMapItems({})", id);
    return item;
}

const BattlePropDefinition* BattleProps(int id) {
    for (const BattlePropDefinition& prop : Props) {
        if (prop.id == id) return &prop;
    }
    logInfo("G_Utility.BattleProps({}) 未找到道具!", id);
    return nullptr;
}

const std::map<int, RaidsData>& MapRaidsData() { return cachedMap("mapShowGroups", &RaidsData::raids, readRaidsRows); }

int MapLevelsCount(int raids) {
    const RaidsData* dungeon = findIn(MapRaidsData(), raids);
    return dungeon ? dungeon->count : 0;
}

const std::vector<RaidsAward>& GetRaidsAwardList(int raids) {
    static const std::vector<RaidsAward> None;
    const RaidsData* dungeon = findIn(MapRaidsData(), raids);
    return dungeon ? dungeon->awards : None;
}

const RaidsAward* GetAwardById(int id) {
    for (const auto& [raids, dungeon] : MapRaidsData()) {
        for (const RaidsAward& award : dungeon.awards) {
            if (award.id == id) return &award;
        }
    }
    return nullptr;
}

bool LvIsShowGroup(int raids, int level) {
    const RaidsData* dungeon = findIn(MapRaidsData(), raids);
    if (!dungeon || dungeon->count == 0) return false;
    if (level > dungeon->count) level = std::max(1, level % dungeon->count);
    const bool* visible = findIn(dungeon->visible, level);
    return visible && *visible;
}

const std::vector<GrowUpLevel>& GrowUpLevels() { return cachedList("growUpExp", readLevelRows); }

const GrowUpLevel* ExpConverToLevelInfo(int exp) {
    const GrowUpLevel* reached = nullptr;
    for (const GrowUpLevel& level : GrowUpLevels()) {
        if (level.min > exp) return reached;
        reached = &level;
    }
    logInfo("G_Utility.ExpConverToLevelInfo({}) not find!", exp);
    return nullptr;
}

const std::vector<FirstPayAward>& GetFirstAwardsArray() { return cachedList("firstPayAward", readFirstAwardRows); }

const FirstPayAward* GetFirstAwardById(int itemType, int itemId, int count) {
    const int goodsId = goodsIdOf(itemType, itemId);
    for (const FirstPayAward& award : GetFirstAwardsArray()) {
        if (award.goodsType == itemType && award.goodsId == goodsId && award.goodsNum == count) return &award;
    }
    return nullptr;
}

} // namespace G_Utility
