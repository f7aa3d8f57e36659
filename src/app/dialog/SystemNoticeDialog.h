// Shows the server's latest announcement, which then counts as read.
#pragma once

#include "app/dialog/BaseDialog.h"

class SystemNoticeDialog : public BaseDialog {
public:
    struct Data {
        std::function<void()> closeCallback; // after the dialog has closed
    };

    explicit SystemNoticeDialog(Data data = {});

    void closeCallback() override;

private:
    void showContents(const std::vector<std::string>& contents);

    std::function<void()> _closed;
};
