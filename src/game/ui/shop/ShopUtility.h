// What other screens ask of the shop: a way to its pages, its looks, and to mark what the player has got elsewhere.
#pragma once

#include <memory>

#include "app/i18n/i18n.h"
#include "game/ui/shop/ShopDefined.h"

class Node;

namespace G_ShopUtility {

// The open shop scrolls there. Without one, the lobby's shop opens.
void GoTo(ShopDefined::PageTypes page);
inline void GoToGemsTag() { GoTo(ShopDefined::PageTypes::Gems); }
inline void GoToCoinsTag() { GoTo(ShopDefined::PageTypes::Coins); }
// To more gems: those of the shop, or the tasks, which pay some, while nothing can be bought with real money.
void GoForGems();

// Marks the offers of that thing as owned. The types are those of `ShopDefined`.
void Own(int itemType, int itemId);

struct Goods {
    int itemType = 0;
    int itemId = 0;
    int itemNum = 1;
    int itemForId = 0; // weapon energy: the weapon
};
// Shows the card of what was bought. It credits the thing; the balances are the caller's.
void OpenGetRewardLayer(const Goods& goods);

ItemTextInfo GetInfo(int itemType, int itemId);
// A cell of the shop, placed by its centre.
std::shared_ptr<Node> CreateItemBg();
// "Owned", for the place of a price.
std::shared_ptr<Node> CreateStateLabel();
// A price in gems or else in gold, centred on its position; the scales are those of the icon and of the number.
std::shared_ptr<Node> CreatePrice(bool inGems, int price, float iconScale = 0.66f, float numberScale = 1);

} // namespace G_ShopUtility
