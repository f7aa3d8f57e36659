// All weapons but the frying pan, which every player has, in the order of the weapons page.
#pragma once

#include <map>

#include "app/layer/weapon/vm/WeaponCellVM.h"
#include "varogame/BindArray.h"

class WeaponCellListVM {
public:
    using Cell = std::shared_ptr<WeaponCellVM>;

    WeaponCellListVM() { _list.eventEnabled(); }
    explicit WeaponCellListVM(const std::map<int, std::shared_ptr<WeaponRow>>& source);

    // These pass the change on to the weapon's cell, if it has one.
    void SetWeaponPower(int id, int power);
    void UpdateCupsInfo(int id);
    void Upgrade(int id, int level);
    void UseSkin(int weapon, int skin);
    // Also ties each cell to its new neighbors.
    void Sort();

    // Null for a skin's id, the frying pan's, and an unknown one.
    Cell GetWeapon(int id) const;
    int UpgradeWeaponCount() const;
    int NewWeaponCount() const;
    int OwnedCount() const;
    int AllCount() const { return _list.length(); }
    const BindArray<Cell>& List() const { return _list; }

private:
    BindArray<Cell> _list;
};
