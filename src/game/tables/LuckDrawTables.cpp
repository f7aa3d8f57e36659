#include "game/tables/LuckDrawTables.h"

#include "engine/Json.h"
#include "game/tables/DataRow.h"
#include "game/tables/GameData.h"

namespace {
// The section is an object whose keys repeat the rows' ids.
LuckDrawTables::Table readLotterySection(const Json& lottery, std::string_view section) {
    Json rows = Json::array();
    for (const auto& [key, row] : lottery[section].members()) rows.push(Json(row).set("id", std::atoi(key.c_str())));
    LuckDrawTables::Table table;
    DataRow::ReadList(rows, "lottery", "id", [&](DataRow& row) {
        const LuckDrawEntry entry{.id = row.Int("id"),
                                  .type = row.Int("type"),
                                  .rewardId = row.Int("rewardId"),
                                  .count = row.Int("count"),
                                  .rare = row.Int("rare", 1)};
        if (row.Valid()) table[entry.id] = entry;
    });
    return table;
}
} // namespace

LuckDrawTables LuckDrawTables::Read() {
    const Json lottery = G_Utility::ReadData("lottery").value_or(Json());
    LuckDrawTables tables{.award = readLotterySection(lottery, "award"), .gift = readLotterySection(lottery, "gift")};
    DataRow::ReadAll("battleTurnable", "id", [&](DataRow& row) {
        const LuckDrawEntry entry{.id = row.Int("id"),
                                  .type = row.Int("itemType"),
                                  .rewardId = row.Int("itemId"),
                                  .count = row.Int("count"),
                                  .rare = row.Int("qulity")};
        if (row.Valid()) tables.battleTurnable[entry.id] = entry;
    });
    return tables;
}
