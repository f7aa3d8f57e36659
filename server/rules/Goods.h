// What the shop sells: what is always on its shelves, and deals that are others each day. The first generation's lobby
// finds guns for its own matches and their energy there, the village what serves in its dungeons and battles.
#pragma once

#include "server/rules/World.h"

namespace server {

struct Goods {
    enum Currency { Money, Gems, Gold };

    static constexpr int NoLimit = -1;
    // Deals are numbered anew each day, so that nobody buys yesterday's.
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
// As it is today.
record::StoredShop& shopOf(Account& account);

} // namespace server
