// Tells the player about the reward for a real-name verification.
#pragma once

#include "game/ui/dialog/Dialog.h"

class RealNameRewards : public Dialog {
public:
    static std::shared_ptr<RealNameRewards> Create() { return std::make_shared<RealNameRewards>(); }
    RealNameRewards();
};
