// The shop of the first generation's lobby: a package or a welcome on the left, all other offers on the right.
//
//     G_ViewManager::Push(std::make_shared<ShopLayer>());
#pragma once

#include "app/layer/shop/ShopPage.h"

class ShopMassive;

class ShopLayer : public ShopPage {
public:
    // Opens at the top, or at the gems if DataManager::showShopTag() is set.
    ShopLayer();

private:
    void fill() override;
    void CheckLayout() override;
    void showLeftColumn();

    std::shared_ptr<Node> _leftPanel;
    std::shared_ptr<ShopMassive> _gift; // the left panel if it shows a package, otherwise null
};
