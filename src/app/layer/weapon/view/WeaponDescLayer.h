// The older weapons page: every gun of the weapon table in a grid, which leads to the details of those that the
// account's level has unlocked. It has no back button: the caller that adds it also removes it.
#pragma once

#include <map>

#include "app/layer/BaseLayer.h"

class WeaponDescCell;
struct GC_EQUIP_WEAPON;
struct GC_WEAPON_LEVEL_UP;
struct WeaponRow;

class WeaponDescLayer : public BaseLayer {
public:
    WeaponDescLayer();

protected:
    void onEnterTransitionFinish() override;

private:
    void addCells(Size panel);
    static void onTap(const WeaponRow& weapon);
    void receiveUpgrade(const GC_WEAPON_LEVEL_UP& reply);
    void receiveEquip(const GC_EQUIP_WEAPON& reply);
    void mark(int weaponId);

    std::map<int, std::shared_ptr<WeaponDescCell>> _cells; // by weapon
    std::map<int, int> _levels;                            // by weapon
    std::shared_ptr<WeaponDescCell> _marked;               // the equipped weapon's, or null
};
