#include "game/shooting/ShootingShopModule.h"

#include "app/belongings/Belongings.h"
#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "game/debug/KestDebug.h"
#include "game/shooting/ShootingDefined.h"
#include "game/shooting/ShootingReplies.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/ui/shop/ShopUtility.h"

namespace ItemTypes = ShootingDefined::ItemTypes;

namespace {
// The reply counts even if the player has left the range meanwhile, but only once.
void askForItem(const CG_BUY_RODEO_SHOPITEM_MESSAGE& request) {
    askServer<GC_BUY_RODEO_SHOPITEM_MESSAGE>(request, [](const GC_BUY_RODEO_SHOPITEM_MESSAGE& reply) {
        G_ShootingVM().ShopVM().OnReceiveExchangeItem(reply);
    });
}
} // namespace

// --- An entry.

ShootingShopItemVM::ShootingShopItemVM(const record::RodeoShopItem& source) : _source(source) { CheckOwn(); }

void ShootingShopItemVM::CheckOwn() {
    const bool isBought = Limit() == 1 && BuyTimes() >= 1;
    if (isBought) G_ShopUtility::Own(Type(), ItemId());
    own.set(isBought || ShootingDefined::IsOwn(*this));
}

bool ShootingShopItemVM::IsVirtual() const { return Type() == ItemTypes::Virtual; }

bool ShootingShopItemVM::IsEnough() const { return Price() <= ShootingDefined::TicketCount(CostType()); }

void ShootingShopItemVM::BuyItem() const { askForItem({.id = ShopId()}); }

void ShootingShopItemVM::BuyVirtual(const std::string& phoneNum, const std::string& qq,
                                    const std::string& weiXin) const {
    askForItem({.id = ShopId(), .phoneNum = phoneNum, .qq = qq, .weiXin = weiXin});
}

void ShootingShopItemVM::OnReceiveExchange() {
    ++_source.buyTimes;
    CheckOwn();
}

void ShootingShopItemVM::Renew(const record::RodeoShopItem& source) {
    _source = source;
    CheckOwn();
}

// --- A shop.

ShootingShopItemListVM::ShootingShopItemListVM(const record::RodeoShop& shop) : _type(shop.shopType) {
    for (const record::RodeoShopItem& item : shop.shopItems) _items.push(std::make_shared<ShootingShopItemVM>(item));
}

bool ShootingShopItemListVM::Renew(const record::RodeoShop& shop) const {
    const auto isSame = [](const auto& entry, const record::RodeoShopItem& item) { return entry->ShopId() == item.id; };
    if (_type != shop.shopType || !std::ranges::equal(_items, shop.shopItems, isSame)) return false;
    for (size_t i = 0; i < shop.shopItems.size(); ++i) _items.items()[i]->Renew(shop.shopItems[i]);
    return true;
}

ShootingShopItemVM* ShootingShopItemListVM::GetItem(const record::RodeoShopItem& item) const {
    const auto isIt = [&](const auto& entry) { return entry->ShopId() == item.id; };
    const auto isAlike = [&](const auto& entry) { return entry->ItemId() == item.itemId; };
    int place = _items.findIndex(isIt);
    if (place == 0) place = _items.findIndex(isAlike);
    if (place > 0) return _items.at(place).get();
    logError("[ShootingShopItemListVM] no entry {} with item {}", item.id, item.itemId);
    return nullptr;
}

void ShootingShopItemListVM::OnReceiveExchangeItem(const record::RodeoShopItem& item) {
    if (ShootingShopItemVM* entry = GetItem(item)) entry->OnReceiveExchange();
}

// --- All of them.

void ShootingShopModule::SetSource(const GC_GET_RODEO_INFO_MESSAGE& info) {
    const std::vector<Shop> before = std::exchange(_shops, {});
    for (const record::RodeoShop& shop : info.rodeoShops) {
        const auto known = std::ranges::find_if(before, [&](const Shop& open) { return open->Renew(shop); });
        _shops.push_back(known == before.end() ? std::make_shared<ShootingShopItemListVM>(shop) : *known);
    }
}

ShootingShopModule::Shop ShootingShopModule::GetByType(int shopType) const {
    const auto found = std::ranges::find(_shops, shopType, [](const Shop& shop) { return shop->Type(); });
    if (found != _shops.end()) return *found;
    logError("[ShootingShopModule] no shop of type {}", shopType);
    return nullptr;
}

void ShootingShopModule::OnReceiveExchangeItem(const GC_BUY_RODEO_SHOPITEM_MESSAGE& reply) {
    KestDebug::WriteTabelToFile(MessageJson::toJson(reply), "ShootingBuyItem");
    if (ShootingReplies::IsRefused(reply, "not bought")) return;
    const record::RodeoShopItem& item = reply.shopItem;
    if (const Shop shop = GetByType(reply.shopType)) shop->OnReceiveExchangeItem(item);
    if (item.itemType == ItemTypes::Virtual) {
        Toast::show("提交成功，感谢您的支持，我们的客服会尽快与您沟通。");
        return EventManager::dispatchEvent(CLOSE_EXCHANGE{});
    }
    if (item.itemType == ItemTypes::Box) return;
    Belongings::book({{item.itemType, item.itemId, item.itemNum}});
    G_ShopUtility::OpenGetRewardLayer({item.itemType, item.itemId, item.itemNum});
    SendCG_GET_SHOPPING_ITEMS();
}
