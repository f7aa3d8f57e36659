// The balancing tables in res/data: the file reader, and the lookups that match code makes by id. A lookup reads its
// file once; what it hands out lives until the next return to the loading scene. An unknown id gives null.
#pragma once

#include <algorithm>
#include <map>
#include <optional>
#include <string_view>
#include <vector>

class Json;

// The numbers of `type`, `stack` and `sign` are those of the brawler's BuffTypes, BuffValueTypes and BuffSign.
struct BuffValueDefinition {
    int type = 0;
    int stack = 0;
    int sign = 1;
    double value = 0;
    int order = 0; // the higher is applied first
};

struct BuffDefinition {
    int id = 0;
    bool forever = true;
    bool effect = true;
    bool inBar = true;
    bool skill = false;
    int stack = 0; // a stacking mode; for the heavy grenade (700028) the number of charges
    int maxStack = 0;
    float duration = 0; // seconds
    float cd = 0;       // hero skill cool-down, seconds
    std::vector<BuffValueDefinition> array;
};

// A grow-up ability.
struct GrowData {
    int id = 0;
    int type = 0;
    int value = 0;
    // The dungeon guns that the ability is offered for, all if empty; and how often it can be picked in a run.
    std::vector<int> guns;
    int maxPicks = 1;

    bool Fits(int gun) const { return guns.empty() || std::ranges::count(guns, gun) > 0; }
};

// A ground item of battle mode.
struct MapItemData {
    int id = 0;
    int type = 0;
    int level = 0;
    int stack = 1;  // how many can be carried
    float time = 0; // seconds to open a box
    double value = 0;
};

struct RaidsAward {
    int id = 0;
    int raids = 0; // the dungeon that gives it
};

// A dungeon.
struct RaidsData {
    int raids = 0;
    int count = 0; // number of levels
    std::vector<RaidsAward> awards;
    int gunChip = 0;
    // Whether each level shows its waves.
    std::map<int, bool> visible;
};

struct GrowUpLevel {
    int level = 0;
    int min = 0; // experience
};

struct FirstPayAward {
    int index = 0;
    int goodsId = 0;
    int goodsType = 0;
    int level = 0;
    int group = 0;
    int goodsNum = 0;
};

// A prop carried into battle mode. Seconds and map units; 0 where a field does not apply.
struct BattlePropDefinition {
    static constexpr int UsedOnTheSpot = 1, Thrown = 2;

    int id = 0;
    int typeUse = 0;
    float cd = 0;
    float range = 0;
    float explosion = 0; // radius
    float duration = 0;
    int capacity = 0;
    std::string_view sType;
    int launcherId = 0;
};

namespace G_Utility {

// Reads data/prod/<name>.json afresh; DataRow::ReadAll turns a list into records. If `audit`, a file in data/audit goes
// first. Its default is true only in a build that talks to the store review's server.
std::optional<Json> ReadData(std::string_view name, std::optional<bool> audit = {});

// The rows of such a table, in the table's order. A wrong row is logged and left out. The lookups below use these
// functions, and so does the local server, which reads each table once.
std::vector<BuffDefinition> readBuffRows(const Json& list);
std::vector<GrowData> readGrowRows(const Json& list);
std::vector<GrowUpLevel> readLevelRows(const Json& list);
std::vector<MapItemData> readMapItemRows(const Json& list);
std::vector<RaidsData> readRaidsRows(const Json& list);

// Reads the tables that matches need now, so that a wrong row is named at start-up and not in the middle of a run.
void LoadMatchTables();

const std::map<int, BuffDefinition>& BuffData();
const BuffDefinition* GetBuff(int id);
const std::map<int, GrowData>& AllGrowData();
const GrowData* GetGrowData(int id);
const std::map<int, MapItemData>& AllMapItems();
const MapItemData* GetMapItems(int id);
const BattlePropDefinition* BattleProps(int id);

const std::map<int, RaidsData>& MapRaidsData();
// 0 for an unknown dungeon.
int MapLevelsCount(int raids);
// The first is the default reward. Empty for an unknown dungeon.
const std::vector<RaidsAward>& GetRaidsAwardList(int raids);
const RaidsAward* GetAwardById(int id);
// After the last level, the first ones repeat.
bool LvIsShowGroup(int raids, int level);

// In rising order.
const std::vector<GrowUpLevel>& GrowUpLevels();
// Null below the first level's minimum, and from the last level's minimum on.
const GrowUpLevel* ExpConverToLevelInfo(int exp);
const std::vector<FirstPayAward>& GetFirstAwardsArray();
// Takes the fields of a reward record.
const FirstPayAward* GetFirstAwardById(int itemType, int itemId, int count);

} // namespace G_Utility
