// Edits the player's signature, which everybody sees in the profile. `CHANGE_SIGNATURE_SUCCESS` announces a new one.
#pragma once

#include "app/dialog/BaseDialog.h"
#include "engine/ui/EditBox.h"

class SignatureDialog : public BaseDialog {
public:
    explicit SignatureDialog(DialogData data = {});

    void sureCallback() override;

private:
    // Moves the dialog up while the keyboard covers the lower half of the screen.
    void slideTo(float rise);

    std::shared_ptr<EditBox> _input;
};
