// What other screens need from the shop: its pages, the look of its goods, and a way to mark goods as owned.
#pragma once

#include <memory>

#include "app/i18n/i18n.h"
#include "game/ui/shop/ShopDefined.h"

class Node;

namespace G_ShopUtility {

// Scrolls the open shop to that page. If none is open, opens the lobby's shop there.
void GoTo(ShopDefined::PageTypes page);
inline void GoToGemsTag() { GoTo(ShopDefined::PageTypes::Gems); }
inline void GoToCoinsTag() { GoTo(ShopDefined::PageTypes::Coins); }
// Leads to more gems: to the shop, or, if nothing can be bought with real money, to the tasks, which pay some.
void GoForGems();

// Marks the offers of that thing as owned. The types are those of `ShopDefined`.
void Own(int itemType, int itemId);

struct Goods {
    int itemType = 0;
    int itemId = 0;
    int itemNum = 1;
    int itemForId = 0; // weapon energy: the weapon
};
// Shows the card of what was bought, in the lobby. The purchase itself has been booked by then.
void OpenGetRewardLayer(const Goods& goods);

ItemTextInfo GetInfo(int itemType, int itemId);
// A cell of the shop, placed by its center.
std::shared_ptr<Node> CreateItemBg();
// "Owned", for the place of a price.
std::shared_ptr<Node> CreateStateLabel();
// A price in gems or else in gold, centered on its position; the scales are those of the icon and of the number.
std::shared_ptr<Node> CreatePrice(bool inGems, int price, float iconScale = 0.66f, float numberScale = 1);

} // namespace G_ShopUtility
