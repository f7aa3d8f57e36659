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
    float cd = 0;       // of a hero skill, seconds
    std::vector<BuffValueDefinition> array;
};

// A grow-up ability.
struct GrowData {
    int id = 0;
    int type = 0;
    int value = 0;
    // The dungeon guns it is offered to, all if there are none; and how often in a run.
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
    int count = 0; // of levels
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

// Reads data/prod/<name>.json afresh; DataRow::ReadAll turns a list into records. For the store review, which is the
// default when the build talks to its server, a file in data/audit goes first.
std::optional<Json> ReadData(std::string_view name, std::optional<bool> audit = {});

// The rows of such a table, in its order. A wrong one is logged and left out. The lookups below read by these too; the
// local server keeps for the process what it has read.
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
// Levels past the last start over.
bool LvIsShowGroup(int raids, int level);

// In rising order.
const std::vector<GrowUpLevel>& GrowUpLevels();
// Null below the first level's minimum and from the last one's on.
const GrowUpLevel* ExpConverToLevelInfo(int exp);
const std::vector<FirstPayAward>& GetFirstAwardsArray();
// Takes the fields of a reward record.
const FirstPayAward* GetFirstAwardById(int itemType, int itemId, int count);

} // namespace G_Utility
