// Says that a duel can't go on, and leads out of it.
#pragma once

#include "game/ui/dialog/SheetDialog.h"

class ShootingCloseDialog : public SheetDialog {
public:
    static std::shared_ptr<ShootingCloseDialog> Create() { return std::make_shared<ShootingCloseDialog>(); }

    ShootingCloseDialog();

private:
    void _OnClickClose();
};
