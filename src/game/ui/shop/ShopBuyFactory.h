// The parts of a buy panel, for shops that sell what the main shop doesn't.
#pragma once

#include "varogame/UIButton.h"

namespace ShopBuyFactory {

// Centered on its position.
struct BgRoot : Node {
    BgRoot();
    std::shared_ptr<UIButton> closeButton;
};

std::shared_ptr<BgRoot> CreateBgRoot();
std::shared_ptr<Node> CreateItem(int itemType, int itemId, int count);
// Places itself on the panel.
std::shared_ptr<Node> CreateBigDesc(int itemType, int itemId, int count);

} // namespace ShopBuyFactory
