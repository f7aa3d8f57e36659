#include "app/layer/box/OwnedRewards.h"

#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/vm/WeaponCellVM.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "game/ui/shop/ShopUtility.h"

namespace OwnedRewards {
namespace {
constexpr size_t MostDancesInUse = 6;

// Who already owns the weapon keeps its level.
void noteWeapon(int id) {
    WeaponModule& weapons = GetWeaponModuleInstance();
    const auto cell = weapons.GetWeaponVM(id);
    if (cell && cell->Info().level <= 0) weapons.GetNewWeapon(id);
}
} // namespace

void Note(const OpenBoxDefined::RewardItem& item) {
    using enum OpenBoxDefined::ItemTypes;
    switch (item.type) {
        case Doubleler:
            return DataManager::addBoxDoublePieceCount(item.count);
        case PowerPoints:
            return GetWeaponModuleInstance().AddWeaponPower(item.id, item.count);
        case Weapon:
            return noteWeapon(item.id);
        case Paint:
            return GetWeaponModuleInstance().GetNewPaint(item.id);
        case Dance:
            G_ShopUtility::Own(ShopDefined::ItemTypes::Dance, item.id);
            return CheckOwnedDance(item.id);
        case Flag:
            return G_ShopUtility::Own(ShopDefined::ItemTypes::Flag, item.id);
        case Parachute:
            return G_ShopUtility::Own(ShopDefined::ItemTypes::Parachute, item.id);
        default:
            return;
    }
}

void CheckOwnedDance(int danceId) {
    const std::optional<int> owner = ShopDefined::BrawlerDance(danceId);
    for (record::UserRoleInfo& role : DataManager::roleList().roleList) {
        if (owner && role.itemId != *owner) continue;
        auto& dances = role.ownAnimations;
        if (std::ranges::find(dances, danceId, &record::RoleAnimation::animation) == dances.end())
            dances.push_back(
                {.animation = danceId, .isPrivate = owner.has_value(), .isUsing = dances.size() < MostDancesInUse});
        if (owner) return;
    }
}

} // namespace OwnedRewards
