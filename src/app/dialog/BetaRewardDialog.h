// Thanks the players who tested the game early, with a gift to claim. The screen that shows the dialog also hides it.
#pragma once

#include "app/dialog/BaseDialog.h"

class BetaRewardDialog : public BaseDialog {
public:
    struct Data {
        std::function<void()> hideBetaRewardLayer;
    };

    explicit BetaRewardDialog(Data data);

    void closeCallback() override;
    void sureCallback() override;

private:
    std::function<void()> _hide;
};
