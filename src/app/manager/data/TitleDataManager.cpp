#include "app/manager/data/TitleDataManager.h"

#include "game/tables/DataRow.h"

TitleDataManager::TitleDataManager() {
    DataRow::ReadAll("titles", "id", [this](DataRow& row) {
        const TitleRow title{row.Int("id"), row.Int("unlockType"), row.Int("parameterType"), row.Int("aimbegin"),
                             row.Int("aimend")};
        if (row.Valid()) _titles.push_back(title);
    });
}
