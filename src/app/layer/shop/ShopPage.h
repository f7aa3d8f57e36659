// What the shops of both lobbies share: the column of sections, and the confirmation of a purchase. The frame around
// them is the subclass's.
#pragma once

#include "game/ui/main/StackView.h"

class ShopScrollView;
struct ADD_SHOP_BUY_DIALOG;

class ShopPage : public StackView {
public:
    ShopPage();

    // To the section with that number of ShopDefinition::Titles; without one nothing moves.
    void scrollTo(int title);
    void scrollToGem();

protected:
    // Makes the column anew from the list that DataManager holds.
    void fillSections();

    std::shared_ptr<ShopScrollView> _sections;
};
