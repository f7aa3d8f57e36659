// Sells an ordinary thing of a ticket shop: what it is, how many are left for the player, and the price.
#pragma once

#include "engine/Node.h"

class ShootingShopItemVM;

class ShootingShopBuyDetail : public Node {
public:
    using Item = std::shared_ptr<ShootingShopItemVM>;

    static std::shared_ptr<ShootingShopBuyDetail> Create(const Item& item) {
        return std::make_shared<ShootingShopBuyDetail>(item);
    }

    explicit ShootingShopBuyDetail(const Item& item);

private:
    void _AddGoods(Node& panel);
    void _AddLeft(Node& panel);
    void _AddBuyButton(Node& panel);
    void _OnClickBuy();

    Item _item;
    int _left; // negative without a limit
};
