#include "app/manager/data/ConfigTables.h"

#include "engine/Modules.h"
#include "game/tables/DataRow.h"

namespace DataManager {
namespace {

using Medals = std::map<int, std::vector<HonorRow>>;

struct Documents {
    std::unique_ptr<std::vector<VipRow>> vip;
    std::unique_ptr<Json> seasonTasks;
    std::unique_ptr<std::vector<WeaponTrialRow>> weaponTrials;
    std::unique_ptr<Medals> honor;
    std::unique_ptr<std::vector<SalePackageRow>> sales;
};
Documents& documents() { return Modules::get<Documents>(); }

template <class Row>
std::vector<Row> rowsOf(const Json& list, std::string_view table, std::string_view key, Row (*read)(DataRow&)) {
    std::vector<Row> rows;
    DataRow::ReadList(list, table, key, [&](DataRow& row) {
        Row record = read(row);
        if (row.Valid()) rows.push_back(std::move(record));
    });
    return rows;
}

template <class T>
void keep(std::unique_ptr<T>& place, T value) {
    place = std::make_unique<T>(std::move(value));
}

ConfigItem itemOf(DataRow& row) { return {row.Int("itemType"), row.Int("itemId"), row.Int("itemCount")}; }

WeaponTrialRow trialOf(DataRow& row) { return {row.Int("id"), row.Int("param1")}; }

SalePackageRow saleOf(DataRow& row) { return {row.Int("salesId"), row.Int("id"), itemOf(row)}; }

HonorRow honorOf(DataRow& row) {
    return {row.Int("id"), row.Int("cups"), row.Int("itemId", 0), row.Int("itemCount", 0)};
}

VipRow vipOf(DataRow& row) {
    VipRow vip{.level = row.Int("level"),
               .expAddition = row.Float("expAddition", 1),
               .seasonAddition = row.Float("seasonAddition", 1),
               .goldAddition = row.Float("goldAddition", 1),
               .expMax = row.Int("expMax", 0),
               .goldMax = row.Int("goldMax", 0),
               .totalPay = row.Int("totalPay"),
               .costGemsItem = row.Int("costGemsItem", 0)};
    row.Each("gemsItemList", [&](DataRow& item) { vip.gemsItemList.push_back(itemOf(item)); });
    row.Each("freeItemList", [&](DataRow& item) { vip.freeItemList.push_back(itemOf(item)); });
    return vip;
}

Medals medalsOf(const Json& data) {
    Medals medals;
    for (const auto& [code, rows] : data.members()) {
        medals[std::atoi(code.c_str())] = rowsOf(rows, "Honor " + code, "id", honorOf);
    }
    return medals;
}

} // namespace

void loadConfigFiles() {
    ConfigFilesTask task;
    task.registerFinishEvent(setConfigDataList);
    task.debugReadAllFiles();
}

void setConfigDataList(const ConfigFilesTask::DataList& dataList) {
    using enum ConfigFilesTask::ConfigFiles;
    documents() = {};
    for (const auto& [kind, document] : dataList) {
        const Json& data = document["data"];
        if (kind == Vip) keep(documents().vip, rowsOf(data, "Vip", "level", vipOf));
        if (kind == SeasonTask) keep(documents().seasonTasks, document);
        if (kind == WeaponTrial) keep(documents().weaponTrials, rowsOf(data, "WeaponTrial", "id", trialOf));
        if (kind == Honor) keep(documents().honor, medalsOf(data));
        if (kind == Sales) keep(documents().sales, rowsOf(data, "Sales", "id", saleOf));
    }
}

const std::vector<VipRow>* getVipConfig() { return documents().vip.get(); }
const Json* getSeasonTasksConfig() { return documents().seasonTasks.get(); }
const std::vector<WeaponTrialRow>* getWeaponTrialConfig() { return documents().weaponTrials.get(); }
const Medals* getHonorConfig() { return documents().honor.get(); }
const std::vector<SalePackageRow>* getSalePackagesConfig() { return documents().sales.get(); }

} // namespace DataManager
