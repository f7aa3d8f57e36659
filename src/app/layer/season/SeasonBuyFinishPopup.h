// Tells that the season ticket is the player's, and what it brings.
#pragma once

#include "app/dialog/BaseDialog.h"

class SeasonBuyFinishPopup : public BaseDialog {
public:
    explicit SeasonBuyFinishPopup(DialogData data = {});
};
