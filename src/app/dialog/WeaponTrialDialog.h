// Asks before a trial card is used on a weapon that is still being tried out.
#pragma once

#include "app/dialog/BaseDialog.h"

class WeaponTrialDialog : public BaseDialog {
public:
    struct Data {
        std::string content; // ready to show
        std::function<void(BaseDialog&)> sureCallback;
        std::function<void()> cancelCallback;
    };

    explicit WeaponTrialDialog(Data data);
};
