#include "game/ui/equipment/strengthen/StepPrice.h"

#include "app/layer/Toast.h"
#include "app/utility/UserInfo.h"
#include "game/ui/equipment/data/EquipData.h"
#include "varogame/Look.h"

bool StepPrice::IsPayable(const EquipData& equip) {
    const EquipCost* cost = equip.Cost();
    if (!cost) return false;
    const bool dustSuffices = cost->ore <= UserInfo::getOre();
    if (dustSuffices && cost->gold <= UserInfo::getUserGold()) return true;
    Toast::show(dustSuffices ? "NotEnoughGold" : "InsufficientDustTips");
    return false;
}

Color StepPrice::ColorOf(int64_t amount, int64_t balance) { return amount > balance ? Palette::Red : Colors::White; }
