// The shop of the live lobby, with a tab for each section.
//
//     G_ViewManager::Push(ShopView::Create(ShopDefined::PageTypes::Gems));
#pragma once

#include "app/layer/shop/ShopPage.h"
#include "game/ui/shop/ShopDefined.h"

class ShopView : public ShopPage {
public:
    static std::shared_ptr<ShopView> Create(ShopDefined::PageTypes page = ShopDefined::PageTypes::Deals) {
        return std::make_shared<ShopView>(page);
    }
    explicit ShopView(ShopDefined::PageTypes page = ShopDefined::PageTypes::Deals);

    void GoTo(ShopDefined::PageTypes page);
};
