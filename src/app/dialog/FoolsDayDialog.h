// Advertises the hero of the first of April.
#pragma once

#include "app/dialog/EventDialog.h"

class FoolsDayDialog : public EventDialog {
public:
    explicit FoolsDayDialog(Data data = {});

    void closeCallback() override;

private:
    void showSkin();
};
