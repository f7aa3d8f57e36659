// The phone login with a code by SMS, for when the one-click login isn't ready.
#pragma once

#include "game/ui/dialog/SmsCodeDialog.h"

class PhoneLoginDialog : public SmsCodeDialog {
public:
    static constexpr int COUNTDOWNTIME = 30;

    static std::shared_ptr<PhoneLoginDialog> Create() { return std::make_shared<PhoneLoginDialog>(); }
    PhoneLoginDialog();

    // Enables the login screen's phone button again.
    void OnClose() override;

private:
    void _OnVerified(const std::string& number) override;
};
