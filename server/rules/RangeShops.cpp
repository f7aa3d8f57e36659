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

const std::vector<TicketOffer>& offersOf(int shopType) {
    static const std::vector<TicketOffer> points{
        {ItemTypes::Coins, 2, 500, NoLimit, 20},  {ItemTypes::Gems, 1, 5, NoLimit, 40},
        {ItemTypes::Coins, 2, 2000, NoLimit, 75}, {ItemTypes::Flag, 8020, 10, NoLimit, 30},
        {ItemTypes::Parachute, 6004, 1, 1, 90},   {ItemTypes::Dance, 9009, 1, 1, 120},
        {ItemTypes::Flag, 8031, 20, 5, 50},       {ItemTypes::Brawler, 100002, 1, 1, 240}};
    static const std::vector<TicketOffer> silver{
        {ItemTypes::Gems, 1, 30, 10, 6},        {ItemTypes::Coins, 2, 3000, NoLimit, 5},
        {ItemTypes::Dance, 9011, 1, 1, 12},     {ItemTypes::Parachute, 6009, 1, 1, 16},
        {ItemTypes::Brawler, 100003, 1, 1, 40}, {ItemTypes::Brawler, 100005, 1, 1, 48}};
    static const std::vector<TicketOffer> gold{
        {ItemTypes::Gems, 1, 120, 10, 5},       {ItemTypes::Dance, 9014, 1, 1, 8},
        {ItemTypes::Parachute, 6014, 1, 1, 10}, {ItemTypes::Brawler, 100006, 1, 1, 25},
        {ItemTypes::Brawler, 100009, 1, 1, 30}, {ItemTypes::Brawler, 100011, 1, 1, 36}};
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

record::RodeoShop rangeShop(Player& player, int shopType) {
    constexpr int IdsAShop = 100;
    record::RodeoShop shop{.shopType = shopType};
    const auto add = [&](const TicketOffer& offer) {
        const int id = shopType * IdsAShop + static_cast<int>(shop.shopItems.size()) + 1;
        shop.shopItems.push_back({.id = id,
                                  .itemType = offer.itemType,
                                  .itemId = offer.itemId,
                                  .itemNum = offer.count,
                                  .buyTimes = purchasesOf(player, id),
                                  .limit = offer.limit,
                                  .costType = ticketOf(shopType),
                                  .costNum = offer.price});
    };
    for (const TicketOffer& offer : offersOf(shopType)) add(offer);
    if (player.world.rules.rangePrizes) add({ItemTypes::Virtual, 1, 1, NoLimit, 1});
    return shop;
}

// False for what the player has already.
bool giveGoods(Player& player, const record::RodeoShopItem& item) {
    if (item.itemType == ItemTypes::Virtual) return true;
    if (owns(player.account, item.itemType, item.itemId)) return false;
    return grant(player, {item.itemId, item.itemType, item.itemNum}).count > 0;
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
        } else if (!giveGoods(player, *item)) {
            reply.errorMessage = "AlreadyOwned";
        } else {
            tickets -= item->costNum;
            reply.shopItem.buyTimes = ++purchasesOf(player, item->id);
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
