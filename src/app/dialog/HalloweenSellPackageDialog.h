// Sells the festival's two packages until the festival's end, which `DataManager::setActivityEndTime` must know before
// the dialog opens. Items that the player owns have a stamp.
#pragma once

#include "app/dialog/EventDialog.h"
#include "app/messages_cn/shop/ShopMessages.h"

class HalloweenSellPackageDialog : public EventDialog {
public:
    static constexpr int ActivityId = 201;

    using Data = std::vector<record::PackageShopItem>;

    explicit HalloweenSellPackageDialog(const Data& packages);

private:
    void showPackages(const Data& packages);
    void setOwnedSignBy(int itemId);
    void addBuyBtn(const record::PackageShopItem& package, Vec2 place);
    void saleEnd() override;

    std::shared_ptr<Node> _offers; // from the picture's middle
};
