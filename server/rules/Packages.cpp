// The sales packages, each offered for a limited time, and the festival's two packages.
#include "app/messages_cn/shop/ShopMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Boxes.h"
#include "server/rules/Dates.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

constexpr int SalesDay = 86400;
constexpr int SalesBox = 11;

struct SalesOffer {
    int id;
    int price; // in gems
    int basePrice;
    int days;
};
constexpr SalesOffer SalesOffers[] = {
    {1, 40, 80, 1}, {2, 120, 240, 3}, {3, 150, 400, 7}, {4, 30, 60, 2}, {5, 120, 300, 5}};

const SalesOffer* offerNamed(int id) {
    const auto found = std::ranges::find(SalesOffers, id, &SalesOffer::id);
    return found == std::end(SalesOffers) ? nullptr : &*found;
}

Numbering periodsOf(const SalesOffer& offer) {
    return [length = offer.days * SalesDay](int64_t second) { return static_cast<int>(second / length); };
}

bool isSold(const Account& account, const SalesOffer& offer) {
    return std::ranges::any_of(account.sales.sold, [&](const record::SoldPackage& sold) {
        return sold.id == offer.id && !isOver(account, sold.period, periodsOf(offer));
    });
}

void listPackages(Player& player, const CG_SALES_PACKAGES&) {
    GC_SALES_PACKAGES reply;
    for (const SalesOffer& offer : SalesOffers) {
        if (isSold(player.account, offer)) continue;
        const int64_t length = int64_t{offer.days} * SalesDay;
        const int64_t left = length - Clock::nowSeconds() % length;
        reply.packages.push_back({offer.id, offer.price, offer.basePrice, static_cast<int>(left * 1000)});
    }
    player.send(reply);
}

// If the package is gone, this also removes it from the list on the player's screen.
void showPackage(Player& player, const CG_SALES_PACKAGE_INFO& request) {
    const SalesOffer* offer = offerNamed(request.salesId);
    if (!offer || isSold(player.account, *offer)) return listPackages(player, {});
    GC_SALES_PACKAGE_INFO reply{
        .salesId = offer->id, .priceType = ItemType::GEM, .basePrice = offer->basePrice, .salesPrice = offer->price};
    for (const record::Reward& item : packageGoods(offer->id)) {
        reply.items.push_back({.id = item.id,
                               .count = item.count,
                               .itemType = item.itemType,
                               .owned = owns(player.account, item.itemType, item.id)});
    }
    player.send(reply);
}

bool ownsAny(Account& account, const std::vector<record::Reward>& goods) {
    return std::ranges::any_of(goods,
                               [&](const record::Reward& item) { return owns(account, item.itemType, item.id); });
}

void buyPackage(Player& player, const CG_BUY_SALES_PACKAGE& request) {
    enum Outcome { Bought, NeedsConfirming, Refused };
    Account& account = player.account;
    const auto answer = [&](Outcome code, const char* reason) {
        player.send(GC_BUY_SALES_PACKAGE{code, reason, request.salesId, toInt(account.info.gold),
                                         toInt(account.info.gems), toInt(account.info.fungible)});
    };
    const SalesOffer* offer = offerNamed(request.salesId);
    if (!offer || isSold(account, *offer)) return answer(Refused, "InvalidRequest");
    const std::vector<record::Reward> goods = packageGoods(offer->id);
    if (!request.confirm && ownsAny(account, goods)) return answer(NeedsConfirming, "");
    if (account.info.gems < offer->price) return answer(Refused, "NotEnoughGems");

    account.info.gems -= offer->price;
    std::erase_if(account.sales.sold, [&](const record::SoldPackage& sold) { return sold.id == offer->id; });
    account.sales.sold.push_back({offer->id, periodsOf(*offer)(Clock::nowSeconds())});
    noteDeed(player, Deed::Purchase);
    payPackage(player, goods, offer->price, offer->id); // the client knows the contents
    answer(Bought, "");
    // But it doesn't know the totals of energy and box pieces.
    Guns::show(player);
    LobbyBoxes::show(player);
}

// --- The festival's.

struct EventPackage {
    int id;
    int price;
    int basePrice;
    std::vector<record::Reward> goods;
};

const std::vector<EventPackage>& eventPackages() {
    using namespace ItemType;
    static const std::vector<EventPackage> packages{
        {1, 120, 240, {{10017, WEAPON, 1}, {100003, SKIN, 1}}},
        {2, 90, 180, {{10103, WEAPON_SKIN, 1}, {10110, WEAPON_SKIN, 1}, {10113, WEAPON_SKIN, 1}}}};
    return packages;
}

void listEventPackages(Player& player, const CG_EVENT_PACKAGE_INFO&) {
    GC_EVENT_PACKAGE_INFO reply;
    for (const EventPackage& package : eventPackages()) {
        record::PackageShopItem shown{.id = package.id, .price = package.price, .basePrice = package.basePrice};
        const bool isSold = std::ranges::count(player.account.sales.eventPackages, package.id) > 0;
        for (const record::Reward& item : package.goods) {
            shown.packageItems.push_back(item.id);
            if (isSold || owns(player.account, item.itemType, item.id)) shown.owned.push_back(item.id);
        }
        reply.items.push_back(std::move(shown));
    }
    player.send(reply);
}

// The answer has no field for a reason: after a refusal the gems in it are unchanged.
void buyEventPackage(Player& player, const CG_BUY_EVENT_PACKAGE& request) {
    int64_t& gems = player.account.info.gems;
    std::vector<int>& sold = player.account.sales.eventPackages;
    const auto package = std::ranges::find(eventPackages(), request.id, &EventPackage::id);
    const bool isSold =
        package != eventPackages().end() && std::ranges::count(sold, request.id) == 0 && gems >= package->price;
    if (isSold) {
        gems -= package->price;
        sold.push_back(package->id);
        noteDeed(player, Deed::Purchase);
    }
    player.send(GC_BUY_EVENT_PACKAGE{toInt(gems)});
    if (!isSold) return;
    GC_GET_REWARD given = payPackage(player, package->goods, package->price, package->id);
    given.boxType = SalesBox;
    player.send(given);
}

} // namespace

void answerPackages(World& world) {
    world.on<CG_SALES_PACKAGES>(listPackages);
    world.on<CG_SALES_PACKAGE_INFO>(showPackage);
    world.on<CG_BUY_SALES_PACKAGE>(buyPackage);
    world.on<CG_EVENT_PACKAGE_INFO>(listEventPackages);
    world.on<CG_BUY_EVENT_PACKAGE>(buyEventPackage);
}

} // namespace server
