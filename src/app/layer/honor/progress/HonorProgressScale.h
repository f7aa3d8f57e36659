// A tick on the trophy road's bar, with the cups that it stands for below. Placed by the tick's middle.
#pragma once

#include "engine/Node.h"

class HonorProgressScale : public Node {
public:
    explicit HonorProgressScale(int cups, bool showLabel = true);
};
