// Says that a duel can't go on, and leads out of it.
#pragma once

#include "game/shooting/ShootingDialog.h"

class ShootingCloseDialog : public ShootingDialog {
public:
    static std::shared_ptr<ShootingCloseDialog> Create() { return std::make_shared<ShootingCloseDialog>(); }

    ShootingCloseDialog();

private:
    void _OnClickClose();
};
