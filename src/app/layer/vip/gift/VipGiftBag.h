// One item of a gift bag. While a finger rests on it, a box explains the item, and the scene below takes no touches.
#pragma once

#include "app/layer/vip/data/VipLevelData.h"
#include "engine/Node.h"
#include "engine/Weak.h"

class VipGiftBag : public Node {
public:
    explicit VipGiftBag(const VipGiftBagData& data);

protected:
    void onExit() override { closeDescription(); }

private:
    void openDescription();
    void closeDescription();

    VipGiftBagData _data;
    Weak<Node> _describe;
};
