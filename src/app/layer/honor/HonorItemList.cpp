#include "app/layer/honor/HonorItemList.h"

#include "app/manager/ConfigTables.h"
#include "engine/Modules.h"

int HonorItemList::GetExpById(int id) const {
    const auto* medals = DataManager::getHonorConfig();
    int cups = 0;
    for (const auto& [code, rows] : medals ? *medals : std::map<int, std::vector<HonorRow>>()) {
        for (const HonorRow& row : rows) {
            if (row.itemId == id && (cups == 0 || row.cups < cups)) cups = row.cups;
        }
    }
    return cups;
}

HonorItemList& HonorItemListInstance() { return Modules::get<HonorItemList>(); }
