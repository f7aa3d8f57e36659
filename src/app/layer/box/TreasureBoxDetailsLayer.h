// What a box may hold, over the page that asked for it, with a button that opens the box.
#pragma once

#include <functional>
#include <vector>

#include "engine/Node.h"

namespace record {
struct BoxItem;
}

class TreasureBoxDetailsLayer : public Node {
public:
    // The layer has gone by the time `onOpen` is called.
    TreasureBoxDetailsLayer(int boxId, const std::vector<record::BoxItem>& items, std::function<void()> onOpen);
};
