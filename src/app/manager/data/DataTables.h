// The data manager's tables of the first generation: items and weapons, the shop, rank rewards, the hero roster and
// comma-separated files. A returned pointer is null while nothing is stored.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/messages_cn/items/ItemsMessages.h"
#include "game/Enums.h"
#include "game/tables/WeaponRows.h"

struct GC_GET_RODEO_INFO_MESSAGE;
struct GC_RANK_REWARD;
struct GC_SHOPPING_ITEMS;
struct GC_WEAPON_TABLE;
namespace record {
struct UserOwnHero;
}

// An item's row, or for a gun the row of its level.
struct ItemData : record::MapResource {
    std::optional<WeaponLevelRow> weapon;
    int skinId = 0;
    int gunId = 0;
    ShootType shootType = ShootType::touchUp;
};

struct HeroRoster {
    struct Role {
        int itemId = 0;
        std::vector<int> levelCosts; // from level 1
        int level = 1;
        bool isUsing = false;
        bool isOwned = false;
        int goldPrice = 0;
    };

    std::vector<Role> roleList;
    int usingHero = 0;
};

// By the first cell of each row, then by field name.
using CsvTable = std::map<std::string, std::map<std::string, std::string>>;

namespace DataManager {

// Loads the items that lie on the first generation's maps, from "weapon/items.json".
void loadItemTable();
// If two rows have the same id, the later one counts.
void setItemTable(const std::vector<record::MapResource>& itemTable);
void setWeaponTable(const std::vector<WeaponRow>& weaponTable);
// The server's table has only ids. Everything else that is known of these weapons is kept.
void setWeaponTable(const GC_WEAPON_TABLE& message);
// By weapon id. The rows are shared: everybody who holds a row sees every change to it.
const std::map<int, std::shared_ptr<WeaponRow>>& weaponTable();
// A gun's id is 1SSWW: skin SS of weapon 100WW. Nothing for an unknown id, or a level that the weapon lacks.
std::optional<ItemData> getItemData(int id, int level = 1);

// 0 female, 1 male, 2 for the one role that is neither.
int getSexById(int id);

// These two dispatch CHECK_SHOP_RED.
void setShopDataTable(const GC_SHOPPING_ITEMS& data);
void setShopItemBought(int pageType, int shopId, int bought);
const GC_SHOPPING_ITEMS* getShopDataTable();
void cleanShopDataTable();
void setShootingTable(const GC_GET_RODEO_INFO_MESSAGE& data);
const GC_GET_RODEO_INFO_MESSAGE* getShootingTable();
// What the older generation's leaderboards pay. Nothing that runs reads it.
void setRankRewardData(const GC_RANK_REWARD& rankRewardData);
const GC_RANK_REWARD* getRankRewardData();

// Reads "hero/heroData.json".
void initHeroData(const std::vector<record::UserOwnHero>& ownHeros);
const HeroRoster& getHeroData();

// The parts of `str` between any of the characters in `reps`, without empty ones.
std::vector<std::string> split(std::string_view str, std::string_view reps);
// The field names stand in the second line; in the first for `loadCsvFileSkin`. A missing file is an empty table.
CsvTable loadCsvFile(std::string_view filePath);
CsvTable loadCsvFileSkin(std::string_view filePath);
// Reads "csv/level.csv".
void initLevelData();
std::optional<int> getLevelMaxExp(int level);

} // namespace DataManager
