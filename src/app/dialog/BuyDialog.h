// Sells one thing from the shop, with a button for each currency that buys it.
//
//     DialogManager::openDialog<BuyDialog>({{.id = 7, .itemId = 2, .name = "gold", .diamondPrice = 30}});
#pragma once

#include "app/dialog/BaseDialog.h"
#include "app/dialog/BuyRules.h"

class BuyDialog : public BaseDialog {
public:
    struct Data {
        std::optional<BuyItem> itemData; // without one the dialog stays empty
    };

    explicit BuyDialog(Data data);

    int id() const { return _item.id; }

private:
    struct PriceButton {
        int currency; // an `ItemType`, and the button's tag
        int price;
        std::shared_ptr<Node> node;
    };

    using BaseDialog::sureCallback;
    void sureCallback(const UIButton& button);
    void initData(const BuyItem& item);
    void initGoldBtn(const BuyItem& item);
    void initGemBtn(const BuyItem& item);
    void initFungible(const BuyItem& item);
    void addPriceBtn(int currency, int price, std::string_view icon, float iconScale, const LocalText& text);
    void initBtnPos();

    BuyItem _item;
    std::vector<PriceButton> _buttons;
};
