// Asks before the player buys a sales package of which they own a part already.
#pragma once

#include "app/dialog/ConfirmBuyDialog.h"

class SalesPackages;

class BuyPackagesDialog : public ConfirmBuyDialog {
public:
    using Data = std::shared_ptr<SalesPackages>;

    explicit BuyPackagesDialog(const Data& package);
};
