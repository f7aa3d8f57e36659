// The three ticket shops: what they sell, what the player has of it, and purchases.
#pragma once

#include <memory>
#include <string>

#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "varogame/BindArray.h"
#include "varogame/Property.h"

class ShootingShopItemVM {
public:
    explicit ShootingShopItemVM(const record::RodeoShopItem& source);

    int ShopId() const { return _source.id; }
    int Type() const { return _source.itemType; } // of ShootingDefined::ItemTypes, as is `CostType`
    int ItemId() const { return _source.itemId; }
    int Count() const { return _source.itemNum; }
    int BuyTimes() const { return _source.buyTimes; }
    int Limit() const { return _source.limit; } // negative: no limit
    int CostType() const { return _source.costType; }
    int Price() const { return _source.costNum; }

    bool IsVirtual() const;
    bool IsEnough() const;
    bool IsOwn() const { return own.get(); }

    void BuyItem() const;
    // Buys the item with the contacts that the player has entered. A busy sign shows until the answer, or until a
    // timeout.
    void BuyVirtual(const std::string& phoneNum, const std::string& qq, const std::string& weiXin) const;
    void OnReceiveExchange();
    void Renew(const record::RodeoShopItem& source);

    Property<bool> own{false};

private:
    void CheckOwn();

    record::RodeoShopItem _source;
};

class ShootingShopItemListVM {
public:
    using Items = BindArray<std::shared_ptr<ShootingShopItemVM>>;

    explicit ShootingShopItemListVM(const record::RodeoShop& shop);

    int Type() const { return _type; } // of ShootingDefined::ShopTypes
    const Items& List() const { return _items; }
    // Updates the existing entries, so that the views that show them follow. Returns false if `shop` sells other
    // things.
    bool Renew(const record::RodeoShop& shop) const;
    // The entry that a reply is about; null if there is none.
    ShootingShopItemVM* GetItem(const record::RodeoShopItem& item) const;
    void OnReceiveExchangeItem(const record::RodeoShopItem& item);

private:
    int _type;
    Items _items;
};

class ShootingShopModule {
public:
    using Shop = std::shared_ptr<ShootingShopItemListVM>;

    void SetSource(const GC_GET_RODEO_INFO_MESSAGE& info);
    // Null without such a shop.
    Shop GetByType(int shopType) const;
    void OnReceiveExchangeItem(const GC_BUY_RODEO_SHOPITEM_MESSAGE& reply);

private:
    std::vector<Shop> _shops;
};
