// Confirms that the player has the season ticket now, and shows what it brings.
#pragma once

#include "app/dialog/BaseDialog.h"

class SeasonBuyFinishPopup : public BaseDialog {
public:
    explicit SeasonBuyFinishPopup(DialogData data = {});
};
