// A public notice whose type chooses its title, text and buttons: a frozen account, a forced update, and others.
#pragma once

#include <string>

#include "app/dialog/BaseDialog.h"

enum class PublicDialogType { none, sealup, forceUpdate, micAccredit, cpMidwayExit, goldLack, diamondLack };

class PublicDialog : public BaseDialog {
public:
    struct Data {
        PublicDialogType type = PublicDialogType::none;
        std::string content; // shown by `none` and `sealup`
        std::function<void(BaseDialog&)> sureCallback;
        std::function<void()> cancelCallback;
    };

    explicit PublicDialog(Data data);
};
