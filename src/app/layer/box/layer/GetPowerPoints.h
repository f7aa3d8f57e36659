// The card for weapon energy, which the weapon already has when the card is created. The energy flies from the weapon's
// badge to its bar.
#pragma once

#include "app/layer/box/layer/BaseOpenBox.h"

class WeaponPowerBar;

class GetPowerPoints : public BaseOpenBox {
public:
    static std::shared_ptr<GetPowerPoints> Create(int weaponId, int count = 0) {
        return std::make_shared<GetPowerPoints>(weaponId, count);
    }

    GetPowerPoints(int weaponId, int count);

private:
    void _AddTitle();
    std::shared_ptr<Node> _CreateBadge(int weaponId) const;
    std::shared_ptr<Node> _CreateStrip() const;
    std::shared_ptr<WeaponPowerBar> _CreateBar(int weaponId) const;
    void _SendEnergy(Node& root);

    int _addCount;
    std::shared_ptr<WeaponPowerBar> _power;
};
