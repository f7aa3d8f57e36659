// Ends a dead end of the start-up: says what went wrong, and offers to try again.
#pragma once

#include <string>

#include "app/dialog/BaseDialog.h"

class RetryDialog : public BaseDialog {
public:
    static constexpr bool MustBeAnswered = true;

    struct Data {
        std::string cause; // a ready text
        std::function<void()> retry;
    };

    explicit RetryDialog(Data data);

    void sureCallback() override;

private:
    std::function<void()> _retry;
};
