// Advertises the lucky cat's gun and leads to its details. Toward the event's end it counts down, and then closes.
#pragma once

#include "app/dialog/EventDialog.h"

class FortuneCatDialog : public EventDialog {
public:
    struct Data {
        int64_t expireTime = 0; // in milliseconds
    };

    explicit FortuneCatDialog(Data data);
};
