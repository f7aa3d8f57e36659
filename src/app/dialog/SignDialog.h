// The week's sign-in: a reward for each weekday, to be claimed on that day.
#pragma once

#include "app/dialog/SignInBoard.h"

class SignDialog : public SignInBoard {
public:
    explicit SignDialog(Data data);

private:
    LocalText titleOf(int day) const override;
    void claim() override;
};
