// Explains a gift in a box above its card, and blocks all touches to the scene meanwhile.
#pragma once

#include "varogame/TouchLayer.h"

class VipGiftBagDescribeLayer : public TouchLayer {
public:
    // `bag` is the card's place on the screen.
    VipGiftBagDescribeLayer(const std::string& title, const std::string& text, const Rect& bag);
};
