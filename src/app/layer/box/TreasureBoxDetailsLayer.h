// Lists what a box may contain, over the page that opened the list, with a button that opens the box.
#pragma once

#include <functional>
#include <vector>

#include "engine/Node.h"

namespace record {
struct BoxItem;
}

class TreasureBoxDetailsLayer : public Node {
public:
    // The layer is removed before `onOpen` is called.
    TreasureBoxDetailsLayer(int boxId, const std::vector<record::BoxItem>& items, std::function<void()> onOpen);
};
