// What the shop sells: goods that are always there, and deals that change each day. In the first generation's lobby the
// deals include guns for its matches and their energy, in the village things for its dungeons and battles.
#pragma once

#include "server/rules/World.h"

namespace server {

struct Goods {
    enum Currency { Money, Gems, Gold };

    static constexpr int NoLimit = -1;
    // Deals get new numbers each day, so that nobody buys yesterday's.
    static constexpr int DealsOfADay = 100;

    int page;
    int id;
    int itemType;
    int itemId;
    int count;
    Currency currency;
    double fullPrice;
    double price;
    int limit = NoLimit;
};

std::vector<Goods> goodsFor(Player& player);
// The shop as it is today.
record::StoredShop& shopOf(Account& account);

} // namespace server
