// What the shops of both lobbies share: the column of sections, the confirmation of a purchase, and how sections leave.
// The frame around them is the subclass's.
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
    // Glides to the section with that number of ShopDefinition::Titles; without one nothing moves.
    void scrollTo(int title);
    void scrollToGem();
    void GoTo(ShopDefined::PageTypes page) { scrollTo(titleOf(page)); }

protected:
    // `column` is where the sections scroll, which are made smaller if it is too narrow for them.
    explicit ShopPage(const Rect& column);

    // The section at which a page begins.
    static int titleOf(ShopDefined::PageTypes page);

    // The sections that DataManager's list gives now.
    void readList();
    void addSection(const std::shared_ptr<ShopMassiveData>& section);
    // Shows them all, again with every list that comes. What the player was reading is kept in view.
    virtual void fill() = 0;
    // Where the next list begins.
    void beginAt(int title) { _wanted = {title}; }
    // A purchase or the clock may have ended a section.
    virtual void CheckLayout();

    const std::shared_ptr<ShopScrollView> _sections;

private:
    void receiveList(const GC_SHOPPING_ITEMS& list);
    void updateHint();
    void receiveAddShopBuyDialog(const ADD_SHOP_BUY_DIALOG& event);
    void receiveRemoveShopBuyDialog();

    std::shared_ptr<Node> _emptyHint;
    Weak<ShopBuyDialog> _buyDialog;
    ShopScrollView::Place _wanted; // also what was being read when its time ran out; without a tag, what is shown
};
