// The price label of a shop item, and its former price struck through.
#pragma once

#include "engine/Node.h"

class Label;
class Sprite;

enum class PriceType { Rmb = 0, Gem = 1, Gold = 2, UnLock = 3 };

// Centered on its position.
struct PriceNode : Node {
    std::shared_ptr<Label> priceLabel;
    std::shared_ptr<Sprite> sp; // the icon of a price in gold or gems
};

// A price of 0 reads as free, whatever its type.
std::shared_ptr<PriceNode> getPriceNodeBy(double price, PriceType priceType);
std::shared_ptr<PriceNode> getOriginPriceNodeBy(double price, PriceType priceType, bool needIcon = false);
