// The card of an offer. A tap buys what is free at once, and asks for a confirmation of anything else.
#pragma once

#include "app/layer/shop/data/ShopItemData.h"
#include "engine/Node.h"

class ShopItem : public Node {
public:
    static constexpr Size CardSize{204, 270};

    explicit ShopItem(std::shared_ptr<ShopItemData> data);

protected:
    // `content` is centered above the price.
    ShopItem(std::shared_ptr<ShopItemData> data, Size size, const std::shared_ptr<Node>& content);

    const std::shared_ptr<ShopItemData> _data;

private:
    virtual void askToConfirm();
    void addPrice();
    void updateBoughtNum();
    void tapped();

    const std::shared_ptr<Node> _content; // null for an unknown kind
    std::shared_ptr<Node> _face;
    std::shared_ptr<Node> _price;
    std::shared_ptr<Node> _state; // replaces the price once the limit is reached
};

// The larger card of a section with a single offer.
class ShopBigItem : public ShopItem {
public:
    static constexpr Size CardSize{690, 310};

    explicit ShopBigItem(std::shared_ptr<ShopItemData> data);
};

// A package with all its contents.
class ShopPackageItem : public ShopItem {
public:
    ShopPackageItem(std::shared_ptr<ShopItemData> data, float width);

private:
    ShopPackageItem(const std::shared_ptr<ShopItemData>& data, float width, const std::shared_ptr<Node>& contents);
    void askToConfirm() override;
};
