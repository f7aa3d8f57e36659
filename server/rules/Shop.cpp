// The shop: deals that are others each day, and what is always on its shelves. Boxes and packages bring their rewards
// in a message of their own.
#include "app/layer/shop/ShopDefinition.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "game/Enums.h"
#include "server/rules/Dates.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"

namespace server {
namespace ShopRules {

namespace Types = ShopDefinition::ItemTypes;
namespace Titles = ShopDefinition::Titles;
using record::ShopItemMsg;

enum Currency { Money, Gems, Gold };
enum Outcome { Bought, Refused, SoldOut, ShortOfGems, VipTooLow };

constexpr int NoLimit = -1;
constexpr int MostAtOnce = 99;
constexpr int PackageReward = 11;
constexpr int BoxReward = 3;
// Deals are numbered anew each day, so that nobody buys yesterday's.
constexpr int DealsOfADay = 100;

struct Goods {
    int page;
    int id;
    int itemType;
    int itemId;
    int count;
    Currency currency;
    double fullPrice;
    double price;
    int limit = NoLimit;
    int vipLevel = 0;
};

constexpr Goods Shelf[] = {
    {Titles::DoublePieces, 201, Types::DoubleBoxPiece, 0, 100, Gems, 20, 20},
    {Titles::Boxes, 301, Types::Box, ShopDefinition::SmallBox, 1, Gold, 400, 400},
    {Titles::Boxes, 302, Types::Box, ShopDefinition::BigBox, 1, Gems, 30, 30},
    {Titles::Boxes, 303, Types::Box, ShopDefinition::SuperBox, 1, Gems, 100, 80},
    {Titles::Gems, 401, Types::Gem, 30311, 60, Money, 6, 6},
    {Titles::Gems, 402, Types::Gem, 30312, 300, Money, 30, 30},
    {Titles::Gems, 403, Types::Gem, 30313, 680, Money, 68, 68},
    {Titles::Gems, 404, Types::Gem, 30314, 1280, Money, 128, 128},
    {Titles::Gems, 405, Types::Gem, 30315, 3280, Money, 328, 328},
    {Titles::Gems, 406, Types::Gem, 30316, 6480, Money, 648, 648},
    {Titles::Coins, 501, Types::Gold, 30303, 500, Gems, 10, 10},
    {Titles::Coins, 502, Types::Gold, 30304, 1500, Gems, 30, 28},
    {Titles::Coins, 503, Types::Gold, 30305, 5000, Gems, 100, 85},
    {Titles::Coins, 504, Types::Gold, 30306, 20000, Gems, 400, 300},
    {7, 701, Types::Package, 1, 1, Gems, 150, 60, 1},
    {9, 901, Types::Package, 3, 1, Gems, 600, 320, 1, 2},
};

constexpr int FryingPan = 10001; // never upgraded

// The same for everybody.
std::vector<Goods> dealsOf(int day) {
    Chance chance(static_cast<uint32_t>(day));
    int next = day * DealsOfADay;
    const auto deal = [&](int itemType, int itemId, int count, Currency currency, double full, double price) {
        return Goods{Titles::Deals, ++next, itemType, itemId, count, currency, full, price, 1};
    };
    std::vector<int> guns;
    for (const auto& [id, row] : tables().weapons) {
        if (id != FryingPan) guns.push_back(id);
    }
    chance.shuffle(guns);
    const int hero = chance.between(2, 11), dance = chance.between(9008, 9016);
    const int gold = chance.between(5, 12) * 10;
    return {deal(Types::Gold, 30302, gold, Gold, 0, 0),
            deal(Types::WeaponPower, guns[0], 20, Gold, 200, 150),
            deal(Types::WeaponPower, guns[1], 50, Gold, 500, 400),
            deal(Types::Weapon, guns[2], 1, Gems, 80, 60),
            deal(Types::Brawler, RoleIds + hero, 1, Gems, 240, 180),
            deal(Types::Dance, dance, 1, Gems, 30, 20)};
}

std::vector<Goods> stock() {
    std::vector<Goods> goods = dealsOf(dayNumber());
    goods.insert(goods.end(), std::begin(Shelf), std::end(Shelf));
    return goods;
}

// What was bought of a deal is forgotten with it.
std::vector<record::StoredItem>& purchasesOf(Account& account) {
    record::StoredShop& shop = account.shop;
    if (const int today = dayNumber(); std::exchange(shop.day, today) != today) {
        std::erase_if(shop.bought,
                      [](const record::StoredItem& entry) { return entry.id > DealsOfADay * DealsOfADay; });
    }
    return shop.bought;
}

int boughtOf(Account& account, int id) {
    const auto& bought = purchasesOf(account);
    const auto entry = std::ranges::find(bought, id, &record::StoredItem::id);
    return entry == bought.end() ? 0 : entry->count;
}

void noteBought(Account& account, int id, int count) {
    auto& bought = purchasesOf(account);
    const auto entry = std::ranges::find(bought, id, &record::StoredItem::id);
    entry == bought.end() ? void(bought.push_back({id, count})) : void(entry->count += count);
}

bool isOwned(Account& account, const Goods& goods) { return owns(account, goods.itemType, goods.itemId); }

ShopItemMsg offerOf(Account& account, const Goods& goods) {
    const bool isPower = goods.itemType == Types::WeaponPower;
    return {.id = goods.id,
            .itemType = goods.itemType,
            .itemId = isPower ? 0 : goods.itemId,
            .itemNum = goods.count,
            .itemForId = isPower ? goods.itemId : 0,
            .pageType = goods.page,
            .costType = static_cast<double>(goods.currency),
            .costPrice = goods.fullPrice,
            .disPrice = goods.price,
            .bought = boughtOf(account, goods.id),
            .limitBought = goods.limit,
            .own = isOwned(account, goods),
            .orderNum = goods.id % DealsOfADay,
            .cdTime = goods.page == Titles::Deals ? secondsToMidnight() * 1000 : 0};
}

void listGoods(Player& player, const CG_GET_SHOPPING_ITEMS&) {
    GC_SHOPPING_ITEMS list;
    for (const Goods& goods : stock()) {
        auto page = std::ranges::find(list.sales, goods.page, &record::UserShop::pageType);
        if (page == list.sales.end()) {
            list.sales.push_back({goods.page, goods.page, {{}}});
            page = list.sales.end() - 1;
        }
        page->subpages[0].shopItems.push_back(offerOf(player.account, goods));
    }
    player.send(list);
}

std::pair<Outcome, const char*> judge(Account& account, const Goods& goods, int number) {
    const int bought = boughtOf(account, goods.id);
    if (goods.currency == Money && goods.price > 0) return {SoldOut, "notopen"};
    if (number < 1 || number > MostAtOnce) return {SoldOut, "InvalidRequest"};
    if (isOwned(account, goods)) return {SoldOut, "AlreadyOwned"};
    if (goods.limit != NoLimit && bought + number > goods.limit) return {SoldOut, "您已经购买过"};
    if (account.info.vipLevel < goods.vipLevel) return {VipTooLow, "VipLevelTooLow"};
    const double price = goods.price * number;
    if (goods.currency == Gold && static_cast<double>(account.info.gold) < price) return {Refused, "NotEnoughGold"};
    if (goods.currency == Gems && static_cast<double>(account.info.gems) < price) return {ShortOfGems, "NotEnoughGems"};
    return {Bought, ""};
}

// The shop says that a larger box holds that many times what a small one does.
std::vector<record::Reward> drawBox(Player& player, int boxId) {
    const int size = boxId == ShopDefinition::SmallBox ? 1 : boxId == ShopDefinition::BigBox ? 3 : 10;
    Chance& chance = player.world.chance;
    std::vector<record::Reward> contents{
        {.id = ItemType::GOLD, .itemType = ItemType::GOLD, .count = size * chance.between(80, 160)}};
    const std::vector<int> guns = Guns::list(player.account, true);
    if (!guns.empty())
        contents.push_back(
            {.id = chance.pick(guns), .itemType = Types::WeaponPower, .count = size * chance.between(8, 14)});
    if (size > 1 || chance.happens(0.3f))
        contents.push_back({.id = ItemType::GEM, .itemType = ItemType::GEM, .count = size * 2});
    return contents;
}

void sendContents(Player& player, const Goods& goods) {
    const bool isBox = goods.itemType == Types::Box;
    if (isBox) noteDeed(player, Deed::OpenBox);
    GC_GET_REWARD given =
        payReward(player, isBox ? drawBox(player, goods.itemId) : packageGoods(goods.itemId), goods.itemId);
    given.boxType = isBox ? BoxReward : PackageReward;
    if (!isBox) given.msg = "salesPackage";
    player.send(given);
}

void buy(Player& player, int id, int number) {
    Account& account = player.account;
    const auto answer = [&](const Goods& goods, Outcome code, const char* reason) {
        player.send(GC_BUY_ITEM{.id = id,
                                .errCode = code,
                                .errMsg = reason,
                                .itemCount = goods.count * number,
                                .curGold = toInt(account.info.gold),
                                .curGems = toInt(account.info.gems),
                                .curFungible = toInt(account.info.fungible),
                                .item = offerOf(account, goods)});
    };
    const std::vector<Goods> shelves = stock();
    const auto goods = std::ranges::find(shelves, id, &Goods::id);
    if (goods == shelves.end()) return answer({}, SoldOut, "OfferHasEnded");
    const auto [code, reason] = judge(account, *goods, number);
    if (code != Bought) return answer(*goods, code, reason);

    const bool holdsRewards = goods->itemType == Types::Box || goods->itemType == Types::Package;
    const record::Reward thing{goods->itemId, goods->itemType, goods->count * number};
    if (!holdsRewards && grant(player, thing).count == 0) return answer(*goods, SoldOut, "InvalidRequest");
    (goods->currency == Gold ? account.info.gold : account.info.gems) -= static_cast<int64_t>(goods->price * number);
    noteBought(account, id, number);
    noteDeed(player, Deed::Purchase);
    answer(*goods, Bought, "");
    for (int i = 0; holdsRewards && i < number; ++i) sendContents(player, *goods);
}

} // namespace ShopRules

void answerShop(World& world) {
    using ShopRules::buy;
    world.on<CG_GET_SHOPPING_ITEMS>(&ShopRules::listGoods);
    world.on<CG_BUY_ITEM>([](Player& player, const CG_BUY_ITEM& order) { buy(player, order.id, order.number); });
    // Nothing here is sold for tokens, so gems pay all of it.
    world.on<CG_BUY_ITEM_WITH_GEMS>(
        [](Player& player, const CG_BUY_ITEM_WITH_GEMS& order) { buy(player, order.id, order.number); });
}

} // namespace server
