// The base of the dialogs that ask once more before a purchase. A tap on the buy button always closes them; if the
// player has too little, it offers the shop instead.
#pragma once

#include "app/dialog/BaseDialog.h"

class ConfirmBuyDialog : public BaseDialog {
protected:
    struct Offer {
        int currency = 0; // ItemType::GEM or GOLD; any other buys nothing
        int price = 0;
        std::function<void()> buy;
    };
    struct Goods {
        LocalText name;
        LocalText description;
        Color descriptionColor;
    };

    // A large frame with the title, and the button at its corner.
    ConfirmBuyDialog();

    // The description and price of a single thing, for the two dialogs that sell one.
    void addGoods(const Goods& goods, Offer offer);
    void addBuyBtn(float width, Vec2 place, Offer offer);
    void addPanel(Size size, Vec2 place, Color color);

    std::shared_ptr<UIButton> _buyBtn; // named "buy"

private:
    void pay(const Offer& offer);
};
