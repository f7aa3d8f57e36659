// The shop's counter. Boxes and packages bring their rewards in a message of their own.
#include "app/layer/shop/ShopDefinition.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "game/Enums.h"
#include "server/rules/Dates.h"
#include "server/rules/Goods.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"

namespace server {
namespace ShopRules {

namespace Types = ShopDefinition::ItemTypes;
namespace Titles = ShopDefinition::Titles;
using record::ShopItemMsg;
using enum Goods::Currency;

enum Outcome { Bought, Refused, SoldOut, ShortOfGems };

constexpr int MostAtOnce = 99;
constexpr int PackageReward = 11;
constexpr int BoxReward = 3;

int boughtOf(Account& account, int id) {
    const auto& bought = shopOf(account).bought;
    const auto entry = std::ranges::find(bought, id, &record::StoredItem::id);
    return entry == bought.end() ? 0 : entry->count;
}

void noteBought(Account& account, int id, int count) {
    auto& bought = shopOf(account).bought;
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
            .orderNum = goods.id % Goods::DealsOfADay,
            .cdTime = goods.page == Titles::Deals ? secondsToMidnight() * 1000 : 0};
}

void listGoods(Player& player, const CG_GET_SHOPPING_ITEMS&) {
    GC_SHOPPING_ITEMS list;
    for (const Goods& goods : goodsFor(player)) {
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
    if (goods.limit != Goods::NoLimit && bought + number > goods.limit) return {SoldOut, "您已经购买过"};
    const double price = goods.price * number;
    if (goods.currency == Gold && static_cast<double>(account.info.gold) < price) return {Refused, "NotEnoughGold"};
    if (goods.currency == Gems && static_cast<double>(account.info.gems) < price)
        return {ShortOfGems, "NotEnoughDiamond"};
    return {Bought, ""};
}

// The shop promises that a larger box holds so many times as much as a small one.
std::vector<record::Reward> drawBox(Player& player, int boxId) {
    const int size = boxId == ShopDefinition::SmallBox ? 1 : boxId == ShopDefinition::BigBox ? 3 : 10;
    Chance& chance = player.world.chance;
    std::vector<record::Reward> contents;
    const auto put = [&](int id, int itemType, int least, int most) {
        contents.push_back({.id = id, .itemType = itemType, .count = size * chance.between(least, most)});
    };
    put(ItemType::GOLD, ItemType::GOLD, 80, 160);
    if (Guns::serve(player)) {
        const std::vector<int> guns = Guns::upgradable(player.account);
        if (!guns.empty()) put(chance.pick(guns), Guns::Energy, 8, 14);
    } else {
        put(chance.pick(player.account.info.ownedWeapons).weaponId, ItemType::WEAPONS_PIECE, 2, 4);
        put(ItemType::ORE, ItemType::ORE, 8, 14);
    }
    if (size > 1 || chance.happens(0.3f)) put(ItemType::GEM, ItemType::GEM, 2, 2);
    return contents;
}

void sendContents(Player& player, const Goods& goods) {
    const bool isBox = goods.itemType == Types::Box;
    if (isBox) noteDeed(player, Deed::OpenBox);
    GC_GET_REWARD given =
        isBox ? payReward(player, drawBox(player, goods.itemId), goods.itemId)
              : payPackage(player, packageGoods(goods.itemId), static_cast<int>(goods.price), goods.itemId);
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
    const std::vector<Goods> shelves = goodsFor(player);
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
