#include "app/layer/weapon/vm/WeaponUpgradeVM.h"

#include "game/tables/WeaponRows.h"

namespace {
using WeaponBuffs = std::vector<WeaponBuffInfo>;

// Removes the buffs with the same text on both levels, in pairs: one from each level.
void removeUnchangedBuffs(WeaponBuffs& now, WeaponBuffs& next) {
    for (size_t i = now.size(); i-- > 0;) {
        const auto same = std::find_if(next.rbegin(), next.rend(), [&](const WeaponBuffInfo& buff) {
            return buff.name == now[i].name && buff.desc == now[i].desc;
        });
        if (same == next.rend()) continue;
        next.erase(std::next(same).base());
        now.erase(now.begin() + i);
    }
}
} // namespace

WeaponLevelInfo::WeaponLevelInfo(const WeaponLevelRow& row) : WeaponStats(row), lv(row.level), power(row.energy) {}

WeaponUpgradeVM::WeaponUpgradeVM(std::shared_ptr<WeaponRow> source) : _source(std::move(source)) {
    _Fill();
    level.set(_source->level);
}

int WeaponUpgradeVM::Id() const { return _source->id; }

void WeaponUpgradeVM::Upgrade(int newLevel) {
    _Fill();
    level.set(newLevel, true);
}

void WeaponUpgradeVM::_Fill() {
    const WeaponLevelRow* now = _source->levelRow(_source->level);
    const WeaponLevelRow* next = now ? _source->levelRow(_source->level + 1) : nullptr;
    _info = {.isMax = !next};
    if (now) _info.nowLv = WeaponLevelInfo(*now);
    if (!next) return;
    _info.nextLv = WeaponLevelInfo(*next);
    _info.price = next->unlockGold;
    _info.upgradePower = next->unlockEnergy;
    _info.nowPower = _source->energy;
    removeUnchangedBuffs(_info.nowLv.buffs, _info.nextLv->buffs);
}
