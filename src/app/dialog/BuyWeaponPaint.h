// Sells the next paint of a weapon of the first generation.
#pragma once

#include "app/dialog/ConfirmBuyDialog.h"

struct WeaponRow;

class BuyWeaponPaint : public ConfirmBuyDialog {
public:
    using Data = std::shared_ptr<const WeaponRow>;

    // The weapon has a paint left to sell: `WeaponRow::getNowBuyPaint`.
    explicit BuyWeaponPaint(const Data& weapon);
};
