// Asks before a sales package is bought of which the player owns a part already.
#pragma once

#include "app/dialog/ConfirmBuyDialog.h"

class SalesPackages;

class BuyPackagesDialog : public ConfirmBuyDialog {
public:
    using Data = std::shared_ptr<SalesPackages>;

    explicit BuyPackagesDialog(const Data& package);
};
