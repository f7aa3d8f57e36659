#include "app/layer/weapon/vm/WeaponPropVM.h"

#include "app/i18n/i18n.h"
#include "app/layer/weapon/vm/WeaponCellVM.h"
#include "app/layer/weapon/vm/WeaponSkinListVM.h"
#include "app/utility/UserInfo.h"
#include "game/tables/WeaponRows.h"

WeaponStats::WeaponStats(const WeaponLevelRow& row)
    : damage(row.showHit),
      reloadTime(row.showCD),
      range(row.showRange),
      moveSpeed(row.showActive),
      cartridgeClip(row.maxPower),
      buffs(WeaponDefined::CreateBuffsInfo(row)) {}

WeaponPropVM::WeaponPropVM(std::shared_ptr<WeaponRow> source, const WeaponCellVM* cell)
    : _source(std::move(source)), _skins(std::make_shared<WeaponSkinListVM>(_source)) {
    _info.showLeft = cell && cell->Last();
    _info.showRight = cell && cell->Next();
    _Fill(_source->level);
    level.set(_info.lv);
    equip.set(_info.isEquiped);
}

void WeaponPropVM::Equip() {
    _info.isEquiped = true;
    equip.set(true, true);
}

void WeaponPropVM::Upgrade(int newLevel) {
    _Fill(newLevel);
    _skins->UpdateLevel(newLevel);
    level.set(newLevel, true);
}

void WeaponPropVM::BuySkin(int skinId) { _skins->BuySkin(skinId); }

void WeaponPropVM::_Fill(int lv) {
    const WeaponRow& weapon = *_source;
    const int shownLevel = std::max(lv, 1);
    const WeaponLevelRow* row = weapon.levelRow(shownLevel);
    const WeaponLevelRow* next = weapon.levelRow(shownLevel + 1);
    ItemTextInfo text = i18n::getWeaponInfo(weapon.id);

    static_cast<WeaponStats&>(_info) = row ? WeaponStats(*row) : WeaponStats();
    _info.id = weapon.id;
    _info.skinId = weapon.equipSkinId ? weapon.equipSkinId : weapon.id;
    _info.lv = lv;
    _info.isMax = lv >= weapon.maxLevel();
    _info.name = std::move(text.name);
    _info.desc = std::move(text.description);
    _info.rank = weapon.weaponGrade.secondGrade;
    _info.rarity = weapon.quality;
    _info.cups = weapon.cup;
    _info.cupsMin = weapon.weaponGrade.cups;
    _info.cupsMax = weapon.weaponGrade.maxCups < 0 ? weapon.weaponGrade.cups : weapon.weaponGrade.maxCups;
    _info.isUpgrade = lv > 0 && !_info.isMax;
    _info.isEquiped = lv > 0 && _info.skinId == UserInfo::getEquipWeaponId();
    _info.upgradePower = next ? next->unlockEnergy : 0;
    _info.nowPower = weapon.energy;
    _info.shootType = WeaponDefined::ShootTypes(weapon.shootType);
    _info.bulletType = WeaponDefined::BulletTypes(weapon.bulletType);
}
