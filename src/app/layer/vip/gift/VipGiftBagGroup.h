// A VIP gift bag with its items in a row.
#pragma once

#include "engine/Node.h"

struct VipGiftBagGroupData;

class VipGiftBagGroup : public Node {
public:
    explicit VipGiftBagGroup(const VipGiftBagGroupData& data);
};
