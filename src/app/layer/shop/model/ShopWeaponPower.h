// Energy for a weapon: how much is sold, and how far it brings the weapon. Centred on its position.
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
