// Asks for the confirmation of a purchase: what is bought, with a description on the back of its card, and the price on
// the button that buys it. Placed by its center.
#pragma once

#include <vector>

#include "app/layer/shop/data/ShopItemData.h"
#include "engine/Node.h"

class UIButton;

class ShopBuyDialog : public Node {
public:
    explicit ShopBuyDialog(const ShopItemData& data);
    // `buyData` is a package, and `list` is what it holds.
    static std::shared_ptr<ShopBuyDialog> CreateByList(const std::vector<ShopItemData*>& list,
                                                       const ShopItemData& buyData);

    ShopBuyDialog(const std::vector<const ShopItemData*>& list, const ShopItemData& buyData);

    // The offer that it sells.
    int shopId() const { return _shopId; }

private:
    struct Card {
        int shopId;
        std::shared_ptr<UIButton> item;
        std::shared_ptr<UIButton> info;
    };

    void addFrame();
    void addCards(const std::vector<const ShopItemData*>& list);
    std::shared_ptr<UIButton> getItemButton(const ShopItemData& data);
    std::shared_ptr<UIButton> getInfoButton(const ShopItemData& data);
    void initBuyButton(const ShopItemData& data);
    void turnOver(int shopId, bool toInfo);

    int _shopId;
    Size _faceSize;
    std::vector<Card> _cards;
};
