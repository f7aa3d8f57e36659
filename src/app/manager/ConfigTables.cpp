#include "app/manager/ConfigTables.h"

#include "engine/Modules.h"

namespace DataManager {
namespace {

using Medals = std::map<int, std::vector<HonorRow>>;

struct State {
    std::unique_ptr<std::vector<VipRow>> vip;
    std::unique_ptr<Json> seasonTasks;
    std::unique_ptr<std::vector<WeaponTrialRow>> weaponTrials;
    std::unique_ptr<Medals> honor;
    std::unique_ptr<std::vector<SalePackageRow>> sales;
};
State& state() { return Modules::get<State>(); }

template <class Row>
std::vector<Row> rowsOf(const Json& list, Row (*read)(const Json&)) {
    std::vector<Row> rows;
    for (const Json& row : list.items()) rows.push_back(read(row));
    return rows;
}

template <class T>
void keep(std::unique_ptr<T>& place, T value) {
    place = std::make_unique<T>(std::move(value));
}

ConfigItem itemOf(const Json& row) { return {row["itemType"].asInt(), row["itemId"].asInt(), row["itemCount"].asInt()}; }
WeaponTrialRow trialOf(const Json& row) { return {row["id"].asInt(), row["param1"].asInt()}; }
SalePackageRow saleOf(const Json& row) { return {row["salesId"].asInt(), row["id"].asInt(), itemOf(row)}; }
HonorRow honorOf(const Json& row) { return {row["id"].asInt(), row["cups"].asInt(), row["itemId"].asInt(), row["itemCount"].asInt()}; }

VipRow vipOf(const Json& row) {
    return {.level = row["level"].asInt(), .expAddition = row["expAddition"].asFloat(1), .seasonAddition = row["seasonAddition"].asFloat(1), .goldAddition = row["goldAddition"].asFloat(1), .expMax = row["expMax"].asInt(), .goldMax = row["goldMax"].asInt(), .totalPay = row["totalPay"].asInt(), .costGemsItem = row["costGemsItem"].asInt(), .gemsItemList = rowsOf(row["gemsItemList"], itemOf), .freeItemList = rowsOf(row["freeItemList"], itemOf)};
}

Medals medalsOf(const Json& data) {
    Medals medals;
    for (const auto& [code, rows] : data.members()) medals[std::atoi(code.c_str())] = rowsOf(rows, honorOf);
    return medals;
}

} // namespace

void setConfigDataList(const ConfigFilesTask::DataList& dataList) {
    using enum ConfigFilesTask::ConfigFiles;
    state() = {};
    for (const auto& [kind, document] : dataList) {
        const Json& data = document["data"];
        if (kind == Vip) keep(state().vip, rowsOf(data, vipOf));
        if (kind == SeasonTask) keep(state().seasonTasks, document);
        if (kind == WeaponTrial) keep(state().weaponTrials, rowsOf(data, trialOf));
        if (kind == Honor) keep(state().honor, medalsOf(data));
        if (kind == Sales) keep(state().sales, rowsOf(data, saleOf));
    }
}

const std::vector<VipRow>* getVipConfig() { return state().vip.get(); }
const Json* getSeasonTasksConfig() { return state().seasonTasks.get(); }
const std::vector<WeaponTrialRow>* getWeaponTrialConfig() { return state().weaponTrials.get(); }
const Medals* getHonorConfig() { return state().honor.get(); }
const std::vector<SalePackageRow>* getSalePackagesConfig() { return state().sales.get(); }

} // namespace DataManager
