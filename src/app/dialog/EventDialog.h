// The base of the dialogs that advertise a festival: one picture with a way out, and for some the time that is left.
#pragma once

#include <cstdint>

#include "app/dialog/BaseDialog.h"

class EventDialog : public BaseDialog {
public:
    // In the largest whole unit, such as "51h"; "" once it is over.
    static std::string restText(int64_t seconds);

protected:
    explicit EventDialog(std::string_view picture, std::string_view exit = "#ui_exit.png");

    // `endTime` is in seconds. At the end, `saleEnd` is called once.
    void addCountDown(int64_t endTime);
    virtual void saleEnd();
};
