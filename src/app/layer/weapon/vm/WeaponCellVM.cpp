#include "app/layer/weapon/vm/WeaponCellVM.h"

#include "app/i18n/i18n.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "game/tables/WeaponRows.h"

namespace {
int energyToLevel(const WeaponRow& weapon, int level) {
    const WeaponLevelRow* row = weapon.levelRow(std::max(level, 1));
    return row ? row->unlockEnergy : 0;
}
} // namespace

WeaponCellVM::WeaponCellVM(std::shared_ptr<WeaponRow> source) : _source(std::move(source)) {
    const WeaponRow& weapon = *_source;
    ItemTextInfo text = i18n::getWeaponInfo(weapon.id);
    _info = {.id = weapon.id,
             .skinId = weapon.equipSkinId ? weapon.equipSkinId : weapon.id,
             .name = std::move(text.name),
             .desc = std::move(text.description),
             .level = weapon.level,
             .rarity = weapon.quality,
             .isMax = weapon.level >= weapon.maxLevel(),
             .upgradePower = energyToLevel(weapon, weapon.level + 1),
             .nowPower = weapon.energy};
    UpdateCupsInfo();
    _info.isNew = IsNew();
    level.set(_info.level);
    skin.set(_info.skinId);
    nowPower.set(_info.nowPower);
}

void WeaponCellVM::SetWeaponPower(int power) {
    _info.nowPower = power;
    nowPower.set(power, true);
}

void WeaponCellVM::UpdateCupsInfo() {
    const record::WeaponGrade& grade = _source->weaponGrade;
    _info.rank = grade.secondGrade;
    _info.cups = _source->cup;
    _info.cupsMin = grade.cups;
    _info.cupsMax = grade.maxCups < 0 ? grade.cups : grade.maxCups;
}

void WeaponCellVM::Upgrade(int newLevel) {
    if (newLevel == 1) {
        GameInfo::SetWeaponNew(_info.id, true);
        _info.isNew = true;
    }
    SetLevel(newLevel);
}

void WeaponCellVM::SetLevel(int newLevel) {
    _info.nowPower = _source->energy;
    _info.upgradePower = energyToLevel(*_source, newLevel + 1);
    _info.level = newLevel;
    if (newLevel >= _source->maxLevel()) _info.isMax = true;
    level.set(newLevel, true);
    nowPower.set(_info.nowPower, true);
}

void WeaponCellVM::UseSkin(int newSkin) {
    _info.skinId = newSkin;
    skin.set(newSkin, true);
}

int WeaponCellVM::SortId() const { return _info.id + (_info.level > 0 ? 1000 : 0) + 100 * _info.rarity; }

bool WeaponCellVM::IsNew() const {
    if (_info.level < 0 || _info.cups > 0 || _info.level > 1) return false;
    return _info.id != UserInfo::getEquipWeaponId() && GameInfo::WeaponIsNew(_info.id);
}

void WeaponCellVM::OffNew() {
    _info.isNew = false;
    if (GameInfo::WeaponIsNew(_info.id)) GameInfo::SetWeaponNew(_info.id, false);
}

int WeaponCellVM::ToLevel(int add) const {
    int reached = _info.level;
    int energy = _info.nowPower + add;
    while (const WeaponLevelRow* next = _source->levelRow(reached + 1)) {
        if (energy < next->unlockEnergy) break;
        energy -= next->unlockEnergy;
        ++reached;
    }
    return reached;
}
