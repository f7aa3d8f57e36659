// One weapon as the weapons page, the shop and the reward cards show it. Views draw `Info()` and follow the properties.
#pragma once

#include <memory>
#include <string>

#include "varogame/Property.h"

struct WeaponRow;

struct WeaponCellInfo {
    int id = 0;
    int skinId = 0; // of the picture
    std::string name;
    std::string desc;
    int level = 0; // 0 or less: not owned
    int rank = 0;
    int rarity = 0;
    int cups = 0;
    int cupsMin = 0;
    int cupsMax = 0; // equals `cupsMin` at the top grade
    bool isMax = false;
    int upgradePower = 0; // the energy of the next level; 0 without one
    int nowPower = 0;
    bool isNew = false;
};

class WeaponCellVM {
public:
    explicit WeaponCellVM(std::shared_ptr<WeaponRow> source);

    int Id() const { return _info.id; }
    const WeaponRow& Source() const { return *_source; }
    const WeaponCellInfo& Info() const { return _info; }

    void SetWeaponPower(int power);
    // Reads the cups and the grade from the table again.
    void UpdateCupsInfo();
    // Call when the table already has the remaining energy.
    void Upgrade(int level);
    // The same for a level that the player already had: the weapon isn't marked as new.
    void SetLevel(int level);
    void UseSkin(int skin);

    // The list shows the largest first: owned weapons, then the rarer ones.
    int SortId() const;
    // The player has won the weapon and not looked at it yet.
    bool IsNew() const;
    void OffNew();
    // The level that the weapon would reach with that much more energy.
    int ToLevel(int add) const;

    // The neighbors in the list; null at its ends.
    void SetNext(const std::shared_ptr<WeaponCellVM>& vm) { _next = vm; }
    void SetLast(const std::shared_ptr<WeaponCellVM>& vm) { _last = vm; }
    std::shared_ptr<WeaponCellVM> Next() const { return _next.lock(); }
    std::shared_ptr<WeaponCellVM> Last() const { return _last.lock(); }

    Property<int> level;
    Property<int> skin;
    Property<int> nowPower;

private:
    std::shared_ptr<WeaponRow> _source;
    WeaponCellInfo _info;
    std::weak_ptr<WeaponCellVM> _next;
    std::weak_ptr<WeaponCellVM> _last;
};
