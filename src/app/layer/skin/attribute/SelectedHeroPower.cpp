#include "app/layer/skin/SkinDataManager.h"
#include "game/DataRow.h"

int SkinDataManager::GetSelectLevelPower(int added) const {
    const Hero& hero = selectItemData.selectData.get();
    if (!hero) return 0;
    std::map<int, double> worth;
    DataRow::ReadAll("powerTypes", "type", [&](DataRow& row) { worth[row.Int("type")] = row.Number("coefficient"); });
    double power = -hero->PowerOffset();
    for (const HeroProp& prop : SelectHeroProps(added)) power += prop.realValue * worth[prop.type];
    return static_cast<int>(power);
}
