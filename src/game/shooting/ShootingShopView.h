// A ticket shop: its goods as a grid, over the range's main view.
//
//     G_ViewManager::Add(ShootingShopView::Create(*G_ShootingVM().ShopVM().GetByType(ShopTypes::Gold)));
#pragma once

#include "engine/Node.h"

class ShootingShopItemListVM;

class ShootingShopView : public Node {
public:
    static std::shared_ptr<ShootingShopView> Create(const ShootingShopItemListVM& shop) {
        return std::make_shared<ShootingShopView>(shop);
    }

    explicit ShootingShopView(const ShootingShopItemListVM& shop);
};
