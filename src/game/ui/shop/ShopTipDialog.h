// Says that gems or gold are short, and offers the way to the shop.
//
//     DialogManager::showDialog(ShopTipDialog::CreateOpenGems());
//     DialogManager::openDialog<ShopTipDialog>({.content = "NotEnoughGold", .sureCallback = ...});
#pragma once

#include "app/dialog/BaseDialog.h"

class ShopTipDialog : public BaseDialog {
public:
    struct Data {
        LocalText content; // if empty: gems are short
        std::function<void(BaseDialog&)> sureCallback;
    };
    using Func = std::function<void()>;

    // For missing gems, with the way to more. `content` is used only where the shop sells gems.
    static Data GemsShort(LocalText content = {});

    // The caller shows these.
    static std::shared_ptr<ShopTipDialog> CreateOpenGems(Func func = {});
    static std::shared_ptr<ShopTipDialog> CreateOpenCoins(Func func = {});
    // These call `func` first.
    static std::shared_ptr<ShopTipDialog> CreateGoGems(Func func = {});
    static std::shared_ptr<ShopTipDialog> CreateGoCoins(Func func = {});

    explicit ShopTipDialog(Data data = {});

    void RegisterSure(Func func) { _onSure = std::move(func); }

private:
    using SureAction = void (ShopTipDialog::*)();

    static std::shared_ptr<ShopTipDialog> createKind(LocalText content, SureAction action, Func func);

    void initUI(const LocalText& content);
    void _OnClickOpenGemsShop();
    void _OnClickOpenCoinsShop();
    void _OnClickGoGemsShop();
    void _OnClickGoCoinsShop();

    Func _onSure;
};
