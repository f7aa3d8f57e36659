// A cell of a ticket shop: the item with its price, or a sign that the player has it. A tap leads to the purchase.
#pragma once

#include "engine/Node.h"
#include "game/shooting/ShootingShopModule.h"

class UIButton;

class ShootingShopItem : public Node {
public:
    using Item = std::shared_ptr<ShootingShopItemVM>;

    static constexpr Size CellSize{208, 276};

    static std::shared_ptr<ShootingShopItem> Create() { return std::make_shared<ShootingShopItem>(); }

    ShootingShopItem();

    void SetVM(const Item& item);
    void SetTouchParent(Weak<Node> list);

private:
    void _OnClick();

    Item _item;
    std::shared_ptr<UIButton> _button;
    std::shared_ptr<Node> _content; // its origin is the cell's center
    Connection _own;
};
