// Edits the line that the player's profile shows to everybody. A new one is told by `CHANGE_SIGNATURE_SUCCESS`.
#pragma once

#include "app/dialog/BaseDialog.h"
#include "engine/ui/EditBox.h"

class SignatureDialog : public BaseDialog {
public:
    explicit SignatureDialog(DialogData data = {});

    void sureCallback() override;

private:
    // Up while the keyboard covers the lower half of the screen.
    void slideTo(float rise);

    std::shared_ptr<EditBox> _input;
};
