// The shop of the live lobby, with a tab for each section.
//
//     G_ViewManager::Push(ShopView::Create(ShopDefined::PageTypes::Gems));
#pragma once

#include "app/layer/shop/ShopPage.h"
#include "game/ui/shop/ShopDefined.h"

class RadioGroup;

class ShopView : public ShopPage {
public:
    static std::shared_ptr<ShopView> Create(ShopDefined::PageTypes page = ShopDefined::PageTypes::Deals) {
        return std::make_shared<ShopView>(page);
    }
    explicit ShopView(ShopDefined::PageTypes page = ShopDefined::PageTypes::Deals);

private:
    void fill() override;
    void addTabs(const std::vector<int>& titles);
    void CheckLayout() override;
    void followScroll();

    std::shared_ptr<Node> _side;
    std::shared_ptr<RadioGroup> _tabs;
    std::vector<int> _titles; // of the tabs
};
