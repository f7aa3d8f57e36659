// Sells tries, each of which starts a duel.
#pragma once

#include "game/ui/dialog/SheetDialog.h"

class IconButton;
class UILanguageLabel;

class ShootingBuyTimesDialog : public SheetDialog {
public:
    static std::shared_ptr<ShootingBuyTimesDialog> Create() { return std::make_shared<ShootingBuyTimesDialog>(); }

    ShootingBuyTimesDialog();

private:
    void _CreateConter();
    void _OnClickToTop();
    void _OnClickBuy();
    void _UpdateBuyTimes(int64_t times);
    int64_t Cost() const { return _buyTimes * _price; }

    int64_t _price;
    int64_t _buyTimes = 1;
    std::shared_ptr<UILanguageLabel> _count;
    std::shared_ptr<IconButton> _buyButton;
};
