#include "app/layer/weapon/vm/WeaponSkinVM.h"

#include "app/layer/weapon/WeaponModule.h"
#include "app/utility/UserInfo.h"
#include "game/tables/WeaponRows.h"

WeaponSkinVM::WeaponSkinVM(const WeaponRow& weapon, const WeaponSkinRow& skin)
    : _info{.weaponId = weapon.id,
            .skinId = skin.id,
            .owned = skin.owned,
            .price = skin.unlockType == WeaponSkinRow::ByGems ? skin.cost : 0,
            .level = weapon.level,
            .unlockType = skin.unlockType,
            .unlockLevel = skin.unlockType == WeaponSkinRow::ByLevel ? skin.cost : 0} {
    if (skin.id == UserInfo::getEquipWeaponId()) {
        _sortId = 1;
    } else if (skin.id == weapon.equipSkinId) {
        _sortId = 2;
    }
}

bool WeaponSkinVM::SendBuy() const {
    if (_info.price > UserInfo::getUserGem()) return false;
    GetWeaponModuleInstance().SendBuySkin(_info.weaponId, _info.skinId);
    return true;
}

void WeaponSkinVM::SendUse() const { GetWeaponModuleInstance().SendSkinUse(_info.weaponId, _info.skinId); }
