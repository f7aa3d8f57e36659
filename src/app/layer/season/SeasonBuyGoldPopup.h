// Sells the season ticket for gems.
#pragma once

#include "app/dialog/ConfirmBuyDialog.h"

class SeasonBuyGoldPopup : public ConfirmBuyDialog {
public:
    SeasonBuyGoldPopup();

    // Shows it above the running screens.
    void popup();
};
