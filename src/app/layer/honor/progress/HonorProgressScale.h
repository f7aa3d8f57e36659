// A tick on the trophy road's bar, with its number of cups below. Positioned by the tick's middle.
#pragma once

#include "engine/Node.h"

class HonorProgressScale : public Node {
public:
    explicit HonorProgressScale(int cups, bool showLabel = true);
};
