#include "app/events/ShopEvents.h"
#include "app/layer/shop/ShopLayer.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/manager/DataManager.h"
#include "app/manager/DataTables.h"
#include "app/manager/EventManager.h"
#include "app/manager/LobbyRecords.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopView.h"

namespace DebugScreens {

namespace {
namespace Types = ShopDefinition::ItemTypes;
namespace Titles = ShopDefinition::Titles;

constexpr double ForGems = 1, ForGold = 2;

record::UserShop shopPage(int number, std::vector<record::ShopItemMsg> offers) {
    for (size_t i = 0; i < offers.size(); ++i) {
        offers[i].id = number * 100 + static_cast<int>(i);
        offers[i].pageType = number;
        offers[i].orderNum = static_cast<int>(i);
        if (offers[i].limitBought == 0) offers[i].limitBought = -1;
        offers[i].cdTime = number == Titles::Deals ? 86'399'000 : 0;
    }
    return {number, number, {{1, std::move(offers)}}};
}

// Something of every kind, with the longest names and the largest prices.
GC_SHOPPING_ITEMS fullShop() {
    constexpr int Weapon = 10006, Hero = 100015, Dance = 9006;
    GC_SHOPPING_ITEMS list;
    list.sales = {
        shopPage(
            Titles::Deals,
            {{.itemType = Types::Gold, .itemId = 30302, .itemNum = 1000, .limitBought = 1},
             {.itemType = Types::WeaponPower,
              .itemNum = 99'999,
              .itemForId = Weapon,
              .costType = ForGold,
              .costPrice = 999'999,
              .disPrice = 888'888},
             {.itemType = Types::Weapon, .itemId = Weapon, .costType = ForGems, .costPrice = 9999, .disPrice = 8888},
             {.itemType = Types::Brawler, .itemId = Hero, .costType = ForGems, .costPrice = 240, .disPrice = 180},
             {.itemType = Types::Dance, .itemId = Dance, .costType = ForGems, .costPrice = 30, .disPrice = 30},
             {.itemType = Types::Gold,
              .itemId = 30303,
              .itemNum = 500,
              .costType = ForGems,
              .costPrice = 20,
              .disPrice = 20,
              .bought = 3,
              .limitBought = 3}}),
        shopPage(Titles::DoublePieces, {{.itemType = Types::DoubleBoxPiece,
                                         .itemNum = 9999,
                                         .costType = ForGems,
                                         .costPrice = 20,
                                         .disPrice = 20}}),
        shopPage(Titles::Boxes, {{.itemType = Types::Box, .itemId = ShopDefinition::SmallBox, .limitBought = 1},
                                 {.itemType = Types::Box,
                                  .itemId = ShopDefinition::BigBox,
                                  .costType = ForGems,
                                  .costPrice = 30,
                                  .disPrice = 30},
                                 {.itemType = Types::Box,
                                  .itemId = ShopDefinition::SuperBox,
                                  .costType = ForGems,
                                  .costPrice = 100,
                                  .disPrice = 80}}),
        shopPage(7, {{.itemType = Types::Package,
                      .itemId = 3,
                      .costType = ForGems,
                      .costPrice = 600,
                      .disPrice = 320,
                      .limitBought = 1}}),
        shopPage(9, {{.itemType = Types::Package,
                      .itemId = 1,
                      .costType = ForGems,
                      .costPrice = 99,
                      .disPrice = 60,
                      .limitBought = 1}}),
    };
    std::vector<record::ShopItemMsg> gemPacks, goldPacks;
    for (int pack = 1; pack <= 6; ++pack)
        gemPacks.push_back({.itemType = Types::Gem,
                            .itemId = 30310 + pack,
                            .itemNum = 9999 * pack,
                            .costPrice = 648,
                            .disPrice = 648});
    for (int pack = 3; pack <= 6; ++pack)
        goldPacks.push_back({.itemType = Types::Gold,
                             .itemId = 30300 + pack,
                             .itemNum = 99'999 * pack,
                             .costType = ForGems,
                             .costPrice = 400,
                             .disPrice = 300});
    list.sales.push_back(shopPage(Titles::Gems, gemPacks));
    list.sales.push_back(shopPage(Titles::Coins, goldPacks));
    return list;
}

void openShop(ShopDefined::PageTypes page) {
    G_ViewManager::Push(ShopView::Create(page));
    EventManager::dispatchEvent(fullShop());
}

void openDoublePieces() {
    DataManager::setBoxInfo({.doublePatchNum = 9999});
    openShop(ShopDefined::PageTypes::Deals);
    static_cast<ShopView&>(G_ViewManager::ViewHead()).scrollTo(Titles::DoublePieces);
}

void openClassicShop() {
    DataManager::setShopDataTable(fullShop());
    G_ViewManager::Push(std::make_shared<ShopLayer>());
}

void openEmptyShop() {
    DataManager::cleanShopDataTable();
    G_ViewManager::Push(std::make_shared<ShopLayer>());
}

// Of the given offer on the shop's first page.
void openConfirmation(int place) {
    openShop(ShopDefined::PageTypes::Deals);
    for (const auto& section : ShopDataManager::getInstance().rightData()) {
        if (section->Source().title->number == Titles::Deals)
            EventManager::dispatchEvent(ADD_SHOP_BUY_DIALOG{.itemData = section->getShopDataList().at(place).get()});
    }
}

void openPackageConfirmation() {
    openShop(ShopDefined::PageTypes::Deals);
    const auto& section = ShopDataManager::getInstance().leftData().at(1);
    const auto contents = ShopDataManager::CreatePackageItemData(ShopDataManager::ParsePackage(*section));
    ADD_SHOP_BUY_DIALOG event{.dialogType = 2, .buyData = section->getShopDataList().at(1).get()};
    for (const auto& item : contents) event.list.push_back(item.get());
    EventManager::dispatchEvent(event);
}

constexpr Row ShopRowTable[] = {
    {"shop", [] { openShop(ShopDefined::PageTypes::Deals); }},
    {"shop_double_pieces", openDoublePieces},
    {"shop_boxes", [] { openShop(ShopDefined::PageTypes::Box); }},
    {"shop_gems", [] { openShop(ShopDefined::PageTypes::Gems); }},
    {"shop_classic", openClassicShop},
    {"shop_welcome", openEmptyShop},
    {"shop_confirm", [] { openConfirmation(2); }},
    {"shop_confirm_package", openPackageConfirmation},
};
} // namespace

std::span<const Row> shopRows() { return ShopRowTable; }

} // namespace DebugScreens
