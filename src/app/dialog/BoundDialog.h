// Asks whether the visitor's account is to be bound to the platform just logged in to, or offers to bind it to WeChat
// or QQ before a purchase.
#pragma once

#include "app/dialog/BaseDialog.h"

enum class BoundDialogType { none, loginBound, wxAndqqBound, wxBound, qqBound };

class BoundDialog : public BaseDialog {
public:
    struct Data {
        BoundDialogType type = BoundDialogType::none;
        std::string content; // ready to show; `loginBound` has its own
        std::function<void(BaseDialog&)> sureCallback;
        std::function<void()> cancelCallback;
        std::function<void()> boundQQCallback;
        std::function<void()> boundWXCallback;
    };

    explicit BoundDialog(Data data);

private:
    void askAfterLogin();
    void offerBinding(Data data);
    std::shared_ptr<UIButton> addBindButton(const LocalText& text, std::string_view name,
                                            std::function<void()> callback);
};
