// Says that gems or gold are short, and offers the way to the shop.
//
//     G_Utility::AddToScene(ShopTipDialog::CreateOpenGems());
//     DialogManager::openDialog<ShopTipDialog>({.content = "NotEnoughGold", .sureCallback = ...});
#pragma once

#include <string>

#include "app/dialog/BaseDialog.h"

class ShopTipDialog : public BaseDialog {
public:
    struct Data {
        std::string content; // a text key; without one it speaks of gems
        std::function<void(BaseDialog&)> sureCallback;
    };

    // The caller adds these to the screen.
    static std::shared_ptr<ShopTipDialog> CreateOpenGems();
    static std::shared_ptr<ShopTipDialog> CreateOpenCoins();

    explicit ShopTipDialog(Data data = {});
};
