// Energy for a weapon: the amount on sale, and the weapon's progress towards its next level. Centered on its position.
#pragma once

#include "engine/Node.h"

class Label;
class NineSlice;
class WeaponCellVM;

class ShopWeaponPower : public Node {
public:
    ShopWeaponPower(int weaponId, int count);

private:
    void addBar();
    void updatePower();

    std::shared_ptr<WeaponCellVM> _weapon;
    std::shared_ptr<NineSlice> _fill;
    std::shared_ptr<Label> _numbers;
};
