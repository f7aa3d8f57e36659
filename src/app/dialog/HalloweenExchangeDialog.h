// Advertises the candy carnival, and leads to its page of the events.
#pragma once

#include "app/dialog/EventDialog.h"

class HalloweenExchangeDialog : public EventDialog {
public:
    explicit HalloweenExchangeDialog(Data data = {});
};
