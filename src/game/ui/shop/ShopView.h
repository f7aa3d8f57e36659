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
    // Again with every list that comes.
    void fill();
    void addTabs(const std::vector<int>& titles);
    void CheckLayout() override;
    void followScroll();

    int _wanted; // the section to begin with, until the first list has come; then 0
    std::shared_ptr<Node> _side;
    std::shared_ptr<RadioGroup> _tabs;
    std::vector<int> _titles; // of the tabs
};
