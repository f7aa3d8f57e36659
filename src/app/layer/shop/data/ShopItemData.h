// One offer of the shop. Its card watches what a purchase changes.
#pragma once

#include "app/ui/Prices.h"
#include "varogame/Property.h"

struct ShopItemRow {
    int id = 0;        // the thing sold: a weapon, hero, dance or box
    int shopId = 0;    // the id of the offer itself, which a purchase sends
    int itemForId = 0; // for weapon energy: the weapon's id
    int count = 0;
    double originalPrice = 0;
    double price = 0;
    PriceType priceType = PriceType::Rmb;
    int bought = 0;
    int limitBought = 0; // -1: no limit
    int itemType = 0;    // of ShopDefinition::ItemTypes
    bool owned = false;
    int orderNum = 0;
    int pageType = 0;
    bool independent = false;
};

class ShopItemData {
public:
    explicit ShopItemData(const ShopItemRow& row) : bought(row.bought), owned(row.owned), _row(row) {}

    // Its `bought` and `owned` keep their initial values.
    const ShopItemRow& Info() const { return _row; }
    bool IsFree() const { return _row.price == 0; }
    bool IsForMoney() const { return !IsFree() && _row.priceType == PriceType::Rmb; }
    // Also true for a single item that the player has got outside the shop.
    bool IsLimitReached() const {
        return _row.limitBought != -1 && (bought.get() >= _row.limitBought || (_row.limitBought == 1 && owned.get()));
    }

    Property<int> bought;
    Property<bool> owned;

private:
    const ShopItemRow _row;
};
