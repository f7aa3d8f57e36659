// How the first generation's buy dialogs pay: what is for sale, which currencies buy it, and what happens when the
// player has too little.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "varogame/LocalText.h"

class BuyDialog;
class Node;

// One thing in the shop, with a price for each currency that buys it.
struct BuyItem {
    int id = 0; // of the offer
    int itemType = 0;
    int itemId = 0;
    LocalText name;
    LocalText description;
    int goldPrice = 0;
    int diamondPrice = 0;
    int fungiblePrice = 0;
    int itemStuff = 0;    // the shards that `goldPrice` counts; 0: it counts gold
    int perBuyNumber = 1; // at most so many at once
};

// These check the purse. With enough in it they send the purchase of the dialog's item, else they say what is missing.
void buyByGem(const BuyDialog& dialog, int64_t price);
void buyByGold(BuyDialog& dialog, int64_t price);
// Gems make up for missing tokens, if the player agrees.
void buyByFungible(const BuyDialog& dialog, int64_t price);

// Sends a purchase unchecked, unless one is under way.
void requestPurchase(int id, int number);

// Says that gold or gems are short, and leads to more of them, as a rule in the lobby's shop; `onOpened` then runs.
void offerShop(int currency, std::function<void()> onOpened = {});

namespace BuyParts {
// Adds the panels with the thing's icon, name and description.
void addItem(Node& frame, const BuyItem& item, float iconScale);
// An icon and a number.
std::shared_ptr<Node> price(std::string_view icon, float iconScale, int64_t number, float fontSize);
// The picture of a currency, by its `ItemType`.
std::string_view currencyIcon(int itemType);
} // namespace BuyParts
