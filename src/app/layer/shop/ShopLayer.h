// The shop of the first generation's lobby: packages on the left, all other offers on the right.
//
//     G_ViewManager::Push(std::make_shared<ShopLayer>());
#pragma once

#include "app/layer/shop/ShopPage.h"

class ShopLayer : public ShopPage {
public:
    // At its top, or at the gems if DataManager::showShopTag() is set.
    ShopLayer();
};
