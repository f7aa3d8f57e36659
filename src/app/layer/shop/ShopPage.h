// The common part of both lobbies' shops: the column of sections, the confirmation of a purchase, and the removal of
// sections. The subclass adds the frame around them.
#pragma once

#include "app/layer/shop/ShopScrollView.h"
#include "game/ui/main/StackView.h"
#include "game/ui/shop/ShopDefined.h"

class ShopBuyDialog;
class ShopMassiveData;
struct ADD_SHOP_BUY_DIALOG;
struct GC_SHOPPING_ITEMS;

class ShopPage : public StackView {
public:
    // Scrolls to the section with that number of ShopDefinition::Titles. Does nothing if there is no such section.
    void scrollTo(int title);
    void scrollToGem();
    void GoTo(ShopDefined::PageTypes page) { scrollTo(titleOf(page)); }

protected:
    // `column` is the area in which the sections scroll. They are scaled down if it is too narrow.
    explicit ShopPage(const Rect& column);

    // The section at which a page begins.
    static int titleOf(ShopDefined::PageTypes page);

    // Builds the sections from the list that DataManager has now.
    void readList();
    void addSection(const std::shared_ptr<ShopMassiveData>& section);
    // Shows all sections; called again for every new list. The section that the player is reading stays in view.
    virtual void fill() = 0;
    // Says that the shop is empty, if it is.
    void updateHint();
    // The next list opens at this section.
    void beginAt(int title) { _wanted = {title}; }
    // Removes the sections that a purchase or the clock has ended.
    virtual void CheckLayout();

    const std::shared_ptr<ShopScrollView> _sections;

private:
    void receiveList(const GC_SHOPPING_ITEMS& list);
    void receiveAddShopBuyDialog(const ADD_SHOP_BUY_DIALOG& event);
    void receiveRemoveShopBuyDialog();

    std::shared_ptr<Node> _emptyHint;
    Weak<ShopBuyDialog> _buyDialog;
    ShopScrollView::Place _wanted; // where the next list opens; without a tag the view stays where it is
};
