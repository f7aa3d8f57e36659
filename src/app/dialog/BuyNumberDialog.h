// Buys several of one thing at once. The server says whether the purse allows it.
#pragma once

#include "app/dialog/BaseDialog.h"
#include "app/dialog/BuyRules.h"

class UILanguageLabel;

class BuyNumberDialog : public BaseDialog {
public:
    struct Data {
        std::optional<BuyItem> itemData;
    };

    explicit BuyNumberDialog(Data data);

    void sureCallback() override;

private:
    void initData(const BuyItem& item);
    void initNumberBtn();
    void initBottomOne();
    void chooseCurrency(const BuyItem& item);
    void addStepButton(const LocalText& text, float x, float width, std::string_view name, int change);
    void setCount(int count);

    int _id = 0;
    int _count = 1;
    int _maxCount = 1;
    int _currency = 0; // an `ItemType`
    int _price = 0;    // of one
    std::shared_ptr<UILanguageLabel> _countLabel;
    std::shared_ptr<Node> _priceRow;
};
