// Links a phone number to the player's account with a code by SMS.
#pragma once

#include "game/ui/dialog/SmsCodeDialog.h"

class BindPhoneDialog : public SmsCodeDialog {
public:
    static constexpr int COUNTDOWNTIME = 10;

    static std::shared_ptr<BindPhoneDialog> Create() { return std::make_shared<BindPhoneDialog>(); }
    BindPhoneDialog();

private:
    void _OnVerified(const std::string& number) override;
};
