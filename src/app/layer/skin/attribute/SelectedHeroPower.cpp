#include "app/layer/skin/SkinDataManager.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/Globe.h"

// The hero and the equipment raise each other's values by percentages, so the result isn't just the sum of the hero's.
int SkinDataManager::GetSelectLevelPower(int added) const {
    const Hero& hero = selectItemData.selectData.get();
    if (!hero) return 0;
    EquipDefined::PowerMap fixed;
    EquipDefined::PowerMap multipliers;
    if (auto* equipment = Globe::get<EquipModule>()) {
        for (const auto& equip : equipment->Wear()) equip->AddPowerMap(fixed, multipliers);
    }
    const int equipmentOnly = EquipDefined::SumAllProps(fixed, multipliers);
    EquipDefined::AddHeroPowerMap(SelectHeroProps(added), fixed, multipliers);
    return EquipDefined::SumAllProps(fixed, multipliers) - equipmentOnly - hero->PowerOffset();
}
