#include "app/events/ShopEvents.h"
#include "app/layer/shop/ShopLayer.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "game/debug/Fixtures.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopView.h"

namespace DebugScreens {

namespace {
namespace Titles = ShopDefinition::Titles;

// Something of every kind, with the longest names and the largest prices.
GC_SHOPPING_ITEMS fullShop() {
    return Fixtures::get<GC_SHOPPING_ITEMS>("weapon/shop.json").value_or(GC_SHOPPING_ITEMS{});
}

// `then` runs whenever the shelves have been filled.
void openShop(
    ShopDefined::PageTypes page, void (*then)() = [] {}) {
    G_ViewManager::Push(ShopView::Create(page));
    insist<GC_SHOPPING_ITEMS>(G_ViewManager::ViewHead(), [then] {
        EventManager::dispatchEvent(fullShop());
        then();
    });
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

// The buy dialog of this offer on the first page.
template <int place>
void confirm() {
    for (const auto& section : ShopDataManager::getInstance().rightData()) {
        if (section->Source().title->number == Titles::Deals)
            EventManager::dispatchEvent(ADD_SHOP_BUY_DIALOG{.itemData = section->getShopDataList().at(place).get()});
    }
}

void confirmPackage() {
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
    {"shop_classic", openClassicShop, OlderLobby},
    {"shop_welcome", openEmptyShop, OlderLobby},
    {"shop_confirm", [] { openShop(ShopDefined::PageTypes::Deals, confirm<2>); }},
    {"shop_confirm_shards", [] { openShop(ShopDefined::PageTypes::Deals, confirm<8>); }},
    {"shop_confirm_package", [] { openShop(ShopDefined::PageTypes::Deals, confirmPackage); }},
};
} // namespace

std::span<const Row> shopRows() { return ShopRowTable; }

} // namespace DebugScreens
