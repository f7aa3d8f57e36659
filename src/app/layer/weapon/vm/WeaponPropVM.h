// The weapon whose details page is open: what its booth, its property box and its skin carousel show.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/layer/weapon/WeaponDefined.h"
#include "varogame/Property.h"

class WeaponCellVM;
class WeaponSkinListVM;
struct WeaponRow;

// What a level of a weapon can do; the first four are percents of a full bar.
struct WeaponStats {
    int damage = 0;
    int reloadTime = 0;
    int range = 0;
    int moveSpeed = 0;
    int cartridgeClip = 0;
    std::vector<WeaponBuffInfo> buffs;

    WeaponStats() = default;
    explicit WeaponStats(const WeaponLevelRow& row);
};

struct WeaponPropInfo : WeaponStats {
    int id = 0;
    int skinId = 0;
    int lv = 0; // 0 or less: not owned, and the stats are those of level 1
    bool isMax = false;
    bool showLeft = false; // whether the list has another weapon on that side
    bool showRight = false;
    std::string name;
    std::string desc;
    int rank = 0;
    int rarity = 0;
    int cups = 0;
    int cupsMin = 0;
    int cupsMax = 0;
    bool isUpgrade = false; // there is a next level, whether or not the player can pay for it
    bool isEquiped = false;
    int upgradePower = 0;
    int nowPower = 0;
    std::string shootType; // text keys
    std::string bulletType;
};

class WeaponPropVM {
public:
    // `cell` is the weapon's entry in the list; null for a weapon that isn't listed.
    WeaponPropVM(std::shared_ptr<WeaponRow> source, const WeaponCellVM* cell);

    int Id() const { return _info.id; }
    const WeaponRow& Source() const { return *_source; }
    const WeaponPropInfo& Info() const { return _info; }
    const std::shared_ptr<WeaponSkinListVM>& SkinVM() const { return _skins; }

    void Equip();
    void Upgrade(int newLevel);
    void BuySkin(int skinId);
    void UnlockSkin(int skinId) { BuySkin(skinId); }

    Property<int> level;
    Property<bool> equip;

private:
    void _Fill(int lv);

    std::shared_ptr<WeaponRow> _source;
    WeaponPropInfo _info;
    std::shared_ptr<WeaponSkinListVM> _skins;
};
