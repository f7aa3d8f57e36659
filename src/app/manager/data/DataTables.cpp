#include "app/manager/data/DataTables.h"

#include "app/events/ShopEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/TextTools.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/tables/DataRow.h"

namespace DataManager {
namespace {

constexpr int GunBase = 10000;
constexpr int MaleRoles[] = {100002, 100004, 100005, 100006, 100008, 100010, 100012, 100015, 100016, 100017, 100018};
constexpr int SexlessRole = 100019;

struct Tables {
    std::map<int, record::MapResource> items;
    std::map<int, std::shared_ptr<WeaponRow>> weapons;
    std::unique_ptr<GC_SHOPPING_ITEMS> shop;
    std::unique_ptr<GC_GET_RODEO_INFO_MESSAGE> shooting;
    std::unique_ptr<GC_RANK_REWARD> rankRewards;
    HeroRoster heroes;
    CsvTable levels;
};
Tables& tables() { return Modules::get<Tables>(); }

ShootType shootTypeOf(int weaponId) {
    if (weaponId == 10007 || weaponId == 10019) return ShootType::touchDown;
    return weaponId == 10020 ? ShootType::throw_ : ShootType::touchUp;
}

std::vector<std::string> linesOf(std::string_view filePath) {
    const std::optional<std::string> text = Files::read(filePath);
    if (!text) logError("[DataManager] no file {}", filePath);
    return split(text.value_or(""), "\n\r");
}

// The rows follow the line of the names.
CsvTable csvRows(const std::vector<std::string>& lines, size_t namesLine, size_t fieldLimit = SIZE_MAX) {
    CsvTable table;
    if (lines.size() <= namesLine) return table;
    const std::vector<std::string> names = splitAll(lines[namesLine], ',');
    for (size_t line = namesLine + 1; line < lines.size(); ++line) {
        if (lines[line].find_first_not_of(',') == std::string::npos) continue;
        const std::vector<std::string> cells = splitAll(lines[line], ',');
        auto& row = table[cells.front()] = {};
        for (size_t i = 0; i < std::min({names.size(), cells.size(), fieldLimit}); ++i) row[names[i]] = cells[i];
    }
    return table;
}

int16_t shortOf(DataRow& row, std::string_view field) { return static_cast<int16_t>(row.Int(field, 0)); }

} // namespace

void loadItemTable() {
    constexpr std::string_view File = "weapon/items.json";
    std::vector<record::MapResource> items;
    const Json document = Json::readFile(File).value_or(Json());
    DataRow::ReadList(document["itemTable"], File, "id", [&](DataRow& row) {
        const record::MapResource item{.id = row.Int("id"),
                                       .name = row.Text("name", ""),
                                       .damage = shortOf(row, "damage"),
                                       .itemType = row.Text("itemType"),
                                       .desc = row.Text("desc", ""),
                                       .stackNumber = shortOf(row, "stackNumber"),
                                       .level = shortOf(row, "level"),
                                       .openTime = shortOf(row, "openTime"),
                                       .throwRange = shortOf(row, "throwRange"),
                                       .throwTime = shortOf(row, "throwTime"),
                                       .explosion = shortOf(row, "explosion"),
                                       .triggerRange = shortOf(row, "triggerRange"),
                                       .delayTime = shortOf(row, "delayTime")};
        if (row.Valid()) items.push_back(item);
    });
    setItemTable(items);
}

void setItemTable(const std::vector<record::MapResource>& itemTable) {
    tables().items.clear();
    for (const record::MapResource& row : itemTable) tables().items[row.id] = row;
}

void setWeaponTable(const std::vector<WeaponRow>& weaponTable) {
    tables().weapons.clear();
    for (const WeaponRow& row : weaponTable) tables().weapons[row.id] = std::make_shared<WeaponRow>(row);
}

void setWeaponTable(const GC_WEAPON_TABLE& message) {
    const auto known = std::exchange(tables().weapons, {});
    for (const record::UserWeapon& weapon : message.weaponTable) {
        const auto row = known.find(weapon.id);
        tables().weapons[weapon.id] =
            row == known.end() ? std::make_shared<WeaponRow>(WeaponRow{.id = weapon.id}) : row->second;
    }
}

const std::map<int, std::shared_ptr<WeaponRow>>& weaponTable() { return tables().weapons; }

std::optional<ItemData> getItemData(int id, int level) {
    const bool isGun = id / GunBase == 1;
    const int lookupId = isGun ? GunBase + id % 100 : id;
    if (const auto item = tables().items.find(lookupId); item != tables().items.end()) return ItemData{item->second};

    const auto weapon = tables().weapons.find(lookupId);
    level = std::max(level, 1);
    if (weapon == tables().weapons.end() || level > std::ssize(weapon->second->weaponLevels)) return std::nullopt;
    const WeaponLevelRow& row = weapon->second->weaponLevels[level - 1];
    return ItemData{{.id = lookupId, .itemType = row.itemType, .level = level},
                    row,
                    isGun ? id % GunBase / 100 : 0,
                    id,
                    shootTypeOf(lookupId)};
}

int getSexById(int id) {
    if (id == SexlessRole) return 2;
    return std::find(std::begin(MaleRoles), std::end(MaleRoles), id) != std::end(MaleRoles) ? 1 : 0;
}

void setShopDataTable(const GC_SHOPPING_ITEMS& data) {
    tables().shop = std::make_unique<GC_SHOPPING_ITEMS>(data);
    EventManager::dispatchEvent(CHECK_SHOP_RED{});
}
const GC_SHOPPING_ITEMS* getShopDataTable() { return tables().shop.get(); }
void cleanShopDataTable() { tables().shop.reset(); }

void setShopItemBought(int pageType, int shopId, int bought) {
    if (!tables().shop) return;
    for (record::UserShop& page : tables().shop->sales) {
        if (page.pageType != pageType) continue;
        for (record::SubPageMsg& subpage : page.subpages) {
            for (record::ShopItemMsg& item : subpage.shopItems) {
                if (item.id == shopId) item.bought = bought;
            }
        }
    }
    EventManager::dispatchEvent(CHECK_SHOP_RED{});
}

void setShootingTable(const GC_GET_RODEO_INFO_MESSAGE& data) {
    tables().shooting = std::make_unique<GC_GET_RODEO_INFO_MESSAGE>(data);
}
const GC_GET_RODEO_INFO_MESSAGE* getShootingTable() { return tables().shooting.get(); }

void setRankRewardData(const GC_RANK_REWARD& rankRewardData) {
    tables().rankRewards = std::make_unique<GC_RANK_REWARD>(rankRewardData);
}
const GC_RANK_REWARD* getRankRewardData() { return tables().rankRewards.get(); }

void initHeroData(const std::vector<record::UserOwnHero>& ownHeros) {
    const Json document = Json::readFile("hero/heroData.json").value_or(Json());
    HeroRoster& roster = tables().heroes = {};
    for (const Json& row : document["roleList"].items()) {
        HeroRoster::Role role{.itemId = row["itemId"].asInt()};
        for (const Json& level : row["levelData"].items()) role.levelCosts.push_back(level["cost"].asInt());
        if (!role.levelCosts.empty()) role.goldPrice = role.levelCosts.front();
        for (const record::UserOwnHero& owned : ownHeros) {
            if (owned.heroId != role.itemId) continue;
            role.isOwned = true;
            role.level = owned.level;
            role.isUsing = owned.state == 1;
            if (role.isUsing) roster.usingHero = owned.heroId;
        }
        roster.roleList.push_back(std::move(role));
    }
}

const HeroRoster& getHeroData() { return tables().heroes; }

std::vector<std::string> split(std::string_view str, std::string_view reps) {
    std::vector<std::string> pieces;
    for (size_t start = str.find_first_not_of(reps); start != str.npos;) {
        const size_t end = str.find_first_of(reps, start);
        pieces.emplace_back(str.substr(start, end - start));
        start = str.find_first_not_of(reps, end);
    }
    return pieces;
}

CsvTable loadCsvFile(std::string_view filePath) { return csvRows(linesOf(filePath), 1); }

CsvTable loadCsvFileSkin(std::string_view filePath) {
    const std::vector<std::string> lines = linesOf(filePath);
    return lines.size() < 2 ? CsvTable() : csvRows(lines, 0, splitAll(lines[1], ',').size());
}

void initLevelData() { tables().levels = loadCsvFile("csv/level.csv"); }

std::optional<int> getLevelMaxExp(int level) {
    const auto row = tables().levels.find(std::to_string(level));
    if (row == tables().levels.end()) return std::nullopt;
    const std::optional<double> maxExp = Json(row->second["maxExp"]).toNumber();
    return maxExp ? Json(*maxExp).optInt() : std::nullopt;
}

} // namespace DataManager
