// Asks whether to leave the game; the opener's `sureCallback` does the leaving.
#pragma once

#include "app/dialog/BaseDialog.h"

class ExitGameDialog : public BaseDialog {
public:
    explicit ExitGameDialog(Data data);
};
