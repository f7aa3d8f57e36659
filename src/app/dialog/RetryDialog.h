// Shown when the start-up fails: says what went wrong, and offers to try again.
#pragma once

#include <string>

#include "app/dialog/BaseDialog.h"

class RetryDialog : public BaseDialog {
public:
    static constexpr bool MustBeAnswered = true;

    struct Data {
        std::string cause; // shown as it is
        std::function<void()> retry;
    };

    explicit RetryDialog(Data data);

    void sureCallback() override;

private:
    std::function<void()> _retry;
};
