// After a failed attempt: sells a life, which is another attempt at the same level, or ends the duel.
#pragma once

#include "game/ui/dialog/SheetDialog.h"

class ShootingTestModule;

class ShootingTestBuyDialog : public SheetDialog {
public:
    static std::shared_ptr<ShootingTestBuyDialog> Create(ShootingTestModule& module) {
        return std::make_shared<ShootingTestBuyDialog>(module);
    }

    explicit ShootingTestBuyDialog(ShootingTestModule& module);

private:
    void _OnClickBuy();
    void _OnClickCancel();

    ShootingTestModule& _module;
};
