// The three ticket shops of the shooting range.
#include "game/ui/shop/ShopDefined.h"
#include "server/rules/Range.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

namespace ItemTypes = ShopDefined::ItemTypes;

enum RangeShop { PointsShop = 1, SilverShop, GoldShop };
constexpr int NoLimit = -1;

struct TicketOffer {
    int itemType;
    int itemId;
    int count;
    int limit;
    int price;
};

// With the free tries alone, a good player earns a hero in a week, and a dance or a parachute in two or three days. The
// gold and gems of a duel are worth no more than the price of another try.
const std::vector<TicketOffer>& offersOf(int shopType) {
    static const std::vector<TicketOffer> points{
        {ItemTypes::Coins, 2, 40, NoLimit, 20},   {ItemTypes::Gems, 1, 5, NoLimit, 125},
        {ItemTypes::Coins, 2, 500, NoLimit, 240}, {ItemTypes::Flag, 8020, 10, NoLimit, 30},
        {ItemTypes::Parachute, 6004, 1, 1, 200},  {ItemTypes::Dance, 9009, 1, 1, 250},
        {ItemTypes::Flag, 8031, 20, 5, 50},       {ItemTypes::Brawler, 100002, 1, 1, 600}};
    static const std::vector<TicketOffer> silver{
        {ItemTypes::Gems, 1, 5, NoLimit, 25},    {ItemTypes::Coins, 2, 50, NoLimit, 5},
        {ItemTypes::Dance, 9011, 1, 1, 45},      {ItemTypes::Parachute, 6009, 1, 1, 60},
        {ItemTypes::Brawler, 100003, 1, 1, 150}, {ItemTypes::Brawler, 100005, 1, 1, 170}};
    static const std::vector<TicketOffer> gold{
        {ItemTypes::Gems, 1, 2, NoLimit, 5},     {ItemTypes::Dance, 9014, 1, 1, 30},
        {ItemTypes::Parachute, 6014, 1, 1, 40},  {ItemTypes::Brawler, 100006, 1, 1, 90},
        {ItemTypes::Brawler, 100009, 1, 1, 100}, {ItemTypes::Brawler, 100011, 1, 1, 110}};
    return shopType == PointsShop ? points : shopType == SilverShop ? silver : gold;
}

int ticketOf(int shopType) {
    if (shopType == PointsShop) return ItemTypes::IntergralTicket;
    return shopType == SilverShop ? ItemTypes::SilverTicket : ItemTypes::GoldTicket;
}

int64_t& ticketsOf(Player& player, int shopType) {
    record::StoredRange& range = player.account.range;
    return shopType == PointsShop ? range.points : shopType == SilverShop ? range.silver : range.gold;
}

int& purchasesOf(Player& player, int id) {
    auto& purchases = player.account.range.purchases;
    const auto found = std::ranges::find(purchases, id, &record::StoredRangePurchase::id);
    return found == purchases.end() ? purchases.emplace_back(record::StoredRangePurchase{id}).count : found->count;
}

// For a thing that can be had only once: whether the player has it. The id may have stood for something else before.
int timesSold(Player& player, int id, const TicketOffer& offer) {
    return offer.limit == 1 ? owns(player.account, offer.itemType, offer.itemId) : purchasesOf(player, id);
}

record::RodeoShop rangeShop(Player& player, int shopType) {
    constexpr int IdsAShop = 100;
    record::RodeoShop shop{.shopType = shopType};
    const auto add = [&](const TicketOffer& offer) {
        const int id = shopType * IdsAShop + static_cast<int>(shop.shopItems.size()) + 1;
        shop.shopItems.push_back({.id = id,
                                  .itemType = offer.itemType,
                                  .itemId = offer.itemId,
                                  .itemNum = offer.count,
                                  .buyTimes = timesSold(player, id, offer),
                                  .limit = offer.limit,
                                  .costType = ticketOf(shopType),
                                  .costNum = offer.price});
    };
    for (const TicketOffer& offer : offersOf(shopType)) add(offer);
    if (player.world.rules.rangePrizes) add({ItemTypes::Virtual, 1, 1, NoLimit, 1});
    return shop;
}

bool giveGoods(Player& player, const record::RodeoShopItem& item) {
    return item.itemType == ItemTypes::Virtual || grant(player, {item.itemId, item.itemType, item.itemNum}).count > 0;
}

void sellRangeItem(Player& player, const CG_BUY_RODEO_SHOPITEM_MESSAGE& request) {
    GC_BUY_RODEO_SHOPITEM_MESSAGE reply{.errorCode = 1, .errorMessage = "InvalidRequest"};
    for (record::RodeoShop& shop : rangeShopsOf(player)) {
        const auto item = std::ranges::find(shop.shopItems, request.id, &record::RodeoShopItem::id);
        if (item == shop.shopItems.end()) continue;
        reply.shopType = shop.shopType;
        reply.shopItem = *item;
        int64_t& tickets = ticketsOf(player, shop.shopType);
        if (item->limit >= 0 && item->buyTimes >= item->limit) {
            reply.errorMessage = "RangeSoldOut";
        } else if (tickets < item->costNum) {
            reply.errorMessage = "NotEnoughTickets";
        } else if (giveGoods(player, *item)) {
            tickets -= item->costNum;
            ++purchasesOf(player, item->id);
            ++reply.shopItem.buyTimes;
            reply.errorCode = 0;
            reply.errorMessage.clear();
            noteDeed(player, Deed::Purchase);
        }
    }
    const record::StoredRange& range = player.account.range;
    reply.intergral = toInt(range.points);
    reply.goldTrophy = toInt(range.gold);
    reply.silverTrophy = toInt(range.silver);
    player.send(reply);
}

} // namespace

std::vector<record::RodeoShop> rangeShopsOf(Player& player) {
    return {rangeShop(player, PointsShop), rangeShop(player, SilverShop), rangeShop(player, GoldShop)};
}

void answerRangeShops(World& world) { world.on<CG_BUY_RODEO_SHOPITEM_MESSAGE>(sellRangeItem); }

} // namespace server
