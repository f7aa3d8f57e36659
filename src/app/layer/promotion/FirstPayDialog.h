// The offer of the first top-up's rewards, over any lobby. It never changes, and closes with the next reward.
#pragma once

#include "app/dialog/BaseDialog.h"

class FirstPayDialog : public BaseDialog {
public:
    struct Data {
        int id = 0;
        int state = 0; // as in PromotionState.h
    };

    explicit FirstPayDialog(Data data);

private:
    void addHero();
    void addAction(const Data& data);
};
