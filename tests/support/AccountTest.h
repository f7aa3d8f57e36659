// The fixture for the login and the account dialogs.
#pragma once

#include <algorithm>

#include "app/i18n/i18n.h"
#include "app/layer/LoadingSign.h"
#include "app/ui/InputPanel.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "tests/support/ClientTest.h"
#include "tests/support/host/FakePhone.h"

class AccountTest : public ClientTest {
protected:
    ~AccountTest() override { _sandbox.reopen(); }

    // Starts the client anew on that phone.
    FakePhone& usePhone(Platform::Kind kind = Platform::Kind::Android) {
        _phone.reset();
        _phone.emplace(kind);
        restart();
        return *_phone;
    }

    bool called(std::string_view call) const { return std::count(_phone->calls.begin(), _phone->calls.end(), call); }

    // Types over what the field of that name holds.
    void fill(std::string_view field, std::string_view text) {
        auto* panel = dynamic_cast<InputPanel*>(find(field));
        ASSERT_TRUE(panel) << field;
        panel->setText({});
        tap(*panel);
        type(text);
    }

    // Waits until earlier toasts have gone, taps the button, and expects this toast.
    void expectRefusal(std::string_view button, std::string_view toast) {
        wait(3);
        tap(button);
        EXPECT_TRUE(toasted(LocalText(toast))) << toast << " is not among " << screenTexts();
    }

    // Whether the button that asks for a code counts down; a second may have passed since the tap.
    bool isCountingFrom(int seconds) const {
        const auto shows = [this](int left) { return shown(i18n::text("{1}s重新获取", {left})); };
        return shows(seconds) || shows(seconds - 1);
    }

private:
    std::optional<FakePhone> _phone;
};
