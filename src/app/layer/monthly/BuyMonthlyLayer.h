// The weekly and the monthly card side by side, over the running scene. A tap beside them closes it.
#pragma once

#include "engine/Node.h"

class BuyMonthlyLayer : public Node {
public:
    BuyMonthlyLayer();
};
