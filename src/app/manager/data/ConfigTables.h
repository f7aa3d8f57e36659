// The configuration documents that the data manager holds for the VIP, season, trial, trophy-road and sales screens.
// A getter returns null while its document is not stored.
#pragma once

#include <map>
#include <vector>

#include "varogame/ConfigFilesTask.h"

struct ConfigItem {
    int itemType = 0;
    int itemId = 0;
    int itemCount = 0;
};

struct VipRow {
    int level = 0;
    // Multipliers.
    float expAddition = 1;
    float seasonAddition = 1;
    float goldAddition = 1;
    int expMax = 0;
    int goldMax = 0;
    int totalPay = 0;
    int costGemsItem = 0;
    std::vector<ConfigItem> gemsItemList;
    std::vector<ConfigItem> freeItemList;
};

struct WeaponTrialRow {
    int id = 0;     // the card
    int param1 = 0; // its weapon
};

struct HonorRow {
    int id = 0;
    int cups = 0;
    int itemId = 0;
    int itemCount = 0;
};

struct SalePackageRow {
    int salesId = 0;
    int id = 0;
    ConfigItem item;
};

namespace DataManager {

// Stores the documents of res/data; part of every start-up.
void loadConfigFiles();
// A wrong row is logged and left out.
void setConfigDataList(const ConfigFilesTask::DataList& dataList);

const std::vector<VipRow>* getVipConfig();
const Json* getSeasonTasksConfig();
const std::vector<WeaponTrialRow>* getWeaponTrialConfig();
// By medal code.
const std::map<int, std::vector<HonorRow>>* getHonorConfig();
const std::vector<SalePackageRow>* getSalePackagesConfig();

} // namespace DataManager
