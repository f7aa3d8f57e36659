// The skins of one weapon. The skin in use comes first.
#pragma once

#include <memory>

#include "app/layer/weapon/vm/WeaponSkinVM.h"
#include "varogame/BindArray.h"

class WeaponSkinListVM {
public:
    using Skin = std::shared_ptr<WeaponSkinVM>;

    explicit WeaponSkinListVM(std::shared_ptr<WeaponRow> source);

    // Tells the open screens that the skin is owned now.
    void BuySkin(int skinId);
    void UpdateLevel(int level);
    bool IsOwnedWeapon() const;
    // Null when the weapon has no such skin.
    Skin GetSkin(int id) const;
    const BindArray<Skin>& List() const { return _list; }

private:
    std::shared_ptr<WeaponRow> _source;
    BindArray<Skin> _list;
};
