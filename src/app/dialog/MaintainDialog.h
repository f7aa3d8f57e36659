// The notice that the server is closed for maintenance; its ok button restarts the client.
#pragma once

#include <cstdint>
#include <string>

#include "app/dialog/BaseDialog.h"

class MaintainDialog : public BaseDialog {
public:
    static constexpr bool MustBeAnswered = true;

    struct Data {
        std::string content;  // "@@" stands for the time left
        int64_t openTime = 0; // Unix milliseconds; 0 or less if no time is announced
    };

    explicit MaintainDialog(const Data& data);

    void sureCallback() override;
};
