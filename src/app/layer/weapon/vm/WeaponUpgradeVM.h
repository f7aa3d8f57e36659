// An owned weapon's present and next level side by side, for the open upgrade view.
#pragma once

#include <optional>

#include "app/layer/weapon/vm/WeaponPropVM.h"

struct WeaponLevelInfo : WeaponStats {
    int lv = 0;
    int power = 0;

    WeaponLevelInfo() = default;
    explicit WeaponLevelInfo(const WeaponLevelRow& row);
};

struct WeaponUpgradeInfo {
    // Buffs that are the same on both levels are left out.
    WeaponLevelInfo nowLv;
    std::optional<WeaponLevelInfo> nextLv; // nothing at the top level, where the numbers below are 0
    int price = 0;                         // in gold
    int upgradePower = 0;
    int nowPower = 0;
    bool isMax = false;
};

class WeaponUpgradeVM {
public:
    explicit WeaponUpgradeVM(std::shared_ptr<WeaponRow> source);

    int Id() const;
    const WeaponUpgradeInfo& Info() const { return _info; }
    // Call when the table has the new level.
    void Upgrade(int newLevel);

    Property<int> level;

private:
    void _Fill();

    std::shared_ptr<WeaponRow> _source;
    WeaponUpgradeInfo _info;
};
