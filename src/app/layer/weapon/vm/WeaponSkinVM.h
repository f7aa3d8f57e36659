// One skin of a weapon, with what it costs or the level that unlocks it.
#pragma once

struct WeaponRow;
struct WeaponSkinRow;

struct WeaponSkinInfo {
    int weaponId = 0;
    int skinId = 0;
    bool owned = false;
    int price = 0; // in gems; 0 when it can't be bought
    int level = 0; // the weapon's
    int unlockType = 0;
    int unlockLevel = 0; // of the weapon; 0 when no level unlocks it
};

class WeaponSkinVM {
public:
    WeaponSkinVM(const WeaponRow& weapon, const WeaponSkinRow& skin);

    int SkinId() const { return _info.skinId; }
    const WeaponSkinInfo& Info() const { return _info; }
    // The list shows the largest first: the skin that the weapon wears.
    int SortId() const { return _sortId; }

    void BuySkin() { _info.owned = true; }
    void UpdateLevel(int level) { _info.level = level; }

    // False, and nothing is sent, when the player has too few gems.
    bool SendBuy() const;
    void SendUse() const;

private:
    WeaponSkinInfo _info;
    int _sortId = 0;
};
