// Sells a weapon of the first generation. It can be a step of the lobby guide.
#pragma once

#include "app/dialog/ConfirmBuyDialog.h"

struct WeaponRow;

class BuyWeaponDialog : public ConfirmBuyDialog {
public:
    using Data = std::shared_ptr<const WeaponRow>;

    explicit BuyWeaponDialog(const Data& weapon);

    void closeCallback() override;

protected:
    void onEnterTransitionFinish() override;
};
