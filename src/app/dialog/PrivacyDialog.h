// The privacy policy, to scroll through.
#pragma once

#include "app/dialog/BaseDialog.h"

class PrivacyDialog : public BaseDialog {
public:
    explicit PrivacyDialog(DialogData data = {});
};
