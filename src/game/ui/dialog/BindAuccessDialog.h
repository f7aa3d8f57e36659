// Tells the player that the account is bound to the partner app.
#pragma once

#include "game/ui/dialog/Dialog.h"

class BindAuccessDialog : public Dialog {
public:
    static std::shared_ptr<BindAuccessDialog> Create() { return std::make_shared<BindAuccessDialog>(); }
    BindAuccessDialog();
};
