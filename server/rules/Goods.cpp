#include "server/rules/Goods.h"

#include "app/layer/shop/ShopDefinition.h"
#include "game/Enums.h"
#include "server/rules/Camp.h"
#include "server/rules/Dates.h"
#include "server/rules/Guns.h"
#include "server/rules/Heroes.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

namespace Types = ShopDefinition::ItemTypes;
namespace Titles = ShopDefinition::Titles;
using enum Goods::Currency;

constexpr Goods Shelf[] = {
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
};
constexpr Goods OlderShelf[] = {
    {Titles::DoublePieces, 201, Types::DoubleBoxPiece, 0, 100, Gems, 20, 20},
    {7, 701, Types::Package, 1, 1, Gems, 80, 40, 1},
    {9, 901, Types::Package, 3, 1, Gems, 400, 150, 1},
};
constexpr Goods VillageShelf[] = {
    {7, 702, Types::Package, 6, 1, Gems, 180, 90, 1},
    {8, 801, Types::Package, 7, 1, Gems, 300, 150, 1},
};

// A deal sells one thing of its kind a day.
struct Deal {
    enum Lobby { Older, Village } lobby;
    int itemType;
    int count;
    Goods::Currency currency;
    double fullPrice;
    double price;
    int limit = 1;
};
constexpr Deal Deals[] = {
    {Deal::Older, Types::WeaponPower, 20, Gold, 200, 150},
    {Deal::Older, Types::WeaponPower, 50, Gold, 500, 400},
    {Deal::Older, Types::Weapon, 1, Gems, 80, 60},
    {Deal::Older, Types::Brawler, 1, Gems, 240, 180},
    {Deal::Older, Types::Dance, 1, Gems, 30, 20},
    {Deal::Village, ItemType::ORE, 60, Gold, 900, 600, 5},
    {Deal::Village, ItemType::WEAPONS_PIECE, 10, Gold, 1000, 800, 3},
    {Deal::Village, ItemType::WEAPONS_PIECE, 25, Gold, 2500, 2000, 3},
    {Deal::Village, ItemType::PVP_PROP, 3, Gold, 300, 200, 3},
    {Deal::Village, ItemType::PVP_PROP, 3, Gold, 300, 200, 3},
    {Deal::Village, Types::Dance, 1, Gold, 1500, 1200},
    {Deal::Village, ItemType::SKYDIVING, 1, Gold, 4000, 3000},
    {Deal::Village, Types::Brawler, 1, Gold, 9000, 7000},
};

const std::vector<int> BattleItems{5019, 5021, 5022, 5023, 5025, 5026};

// What a deal may sell: things that the player lacks, or shards that the player still needs.
std::vector<int> choicesOf(Account& account, int itemType) {
    std::vector<int> ids;
    const auto addGoods = [&](int goodsType, int firstId) {
        for (const auto& [goods, level] : tables().campGoods) {
            if (goods.first == goodsType && !Camp::owns(account, goodsType, goods.second))
                ids.push_back(firstId + goods.second);
        }
    };
    switch (itemType) {
        case Types::WeaponPower:
            return Guns::upgradable(account);
        case Types::Weapon:
            return Guns::missing(account);
        case Types::Brawler:
            addGoods(ItemType::HERO, RoleIds);
            break;
        case ItemType::SKYDIVING:
            addGoods(ItemType::SKYDIVING, 0);
            break;
        case Types::Dance:
            for (int dance = 9005; dance <= 9016; ++dance) {
                if (!Camp::owns(account, Types::Dance, dance)) ids.push_back(dance);
            }
            break;
        case ItemType::WEAPONS_PIECE:
            return Heroes::lackingShards(account);
        case ItemType::PVP_PROP:
            return BattleItems;
        default:
            return {itemType};
    }
    return ids;
}

// One for each row of `Deals`; 0 where nothing is left to sell.
std::vector<int> drawDeals(Account& account, int day) {
    Chance chance(static_cast<uint32_t>(day));
    std::map<int, std::vector<int>> choices;
    std::vector<int> drawn;
    for (const Deal& deal : Deals) {
        const auto [kind, isNew] = choices.try_emplace(deal.itemType);
        if (isNew) chance.shuffle(kind->second = choicesOf(account, deal.itemType));
        drawn.push_back(kind->second.empty() ? 0 : kind->second.back());
        if (!kind->second.empty()) kind->second.pop_back();
    }
    return drawn;
}

} // namespace

record::StoredShop& shopOf(Account& account) {
    record::StoredShop& shop = account.shop;
    if (!isOver(account, shop.day, dayNumber) && shop.deals.size() == std::size(Deals)) return shop;
    const int today = dayNumber();
    // Purchases of a deal are forgotten when it ends. A deal's id begins with its day, any other offer's with its page.
    std::erase_if(shop.bought, [today](const record::StoredItem& entry) {
        constexpr int LastPage = 99;
        const int dayOrPage = entry.id / Goods::DealsOfADay;
        return dayOrPage > LastPage && dayOrPage != today;
    });
    shop.day = today;
    shop.deals = drawDeals(account, today);
    return shop;
}

std::vector<Goods> goodsFor(Player& player) {
    const Deal::Lobby lobby = Guns::serve(player) ? Deal::Older : Deal::Village;
    const record::StoredShop& shop = shopOf(player.account);
    int id = shop.day * Goods::DealsOfADay + 1;
    const int gift = 10 * Chance(static_cast<uint32_t>(shop.day)).between(5, 12);
    std::vector<Goods> all{{Titles::Deals, id, Types::Gold, 30302, gift, Gold, 0, 0, 1}};
    for (size_t i = 0; i < std::size(Deals); ++i) {
        const Deal& deal = Deals[i];
        ++id;
        if (deal.lobby != lobby || shop.deals[i] == 0) continue;
        all.push_back({Titles::Deals, id, deal.itemType, shop.deals[i], deal.count, deal.currency, deal.fullPrice,
                       deal.price, deal.limit});
    }
    const auto add = [&all](const auto& shelf) { all.insert(all.end(), std::begin(shelf), std::end(shelf)); };
    add(Shelf);
    lobby == Deal::Older ? add(OlderShelf) : add(VillageShelf);
    return all;
}

} // namespace server
