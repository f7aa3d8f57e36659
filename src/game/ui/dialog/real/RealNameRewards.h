// The reward for a real-name verification. Building it pays the gold into the profile.
#pragma once

#include "game/ui/dialog/Dialog.h"

struct GC_GET_REWARD;

class RealNameRewards : public Dialog {
public:
    static std::shared_ptr<RealNameRewards> Create(const GC_GET_REWARD& data) {
        return std::make_shared<RealNameRewards>(data);
    }
    explicit RealNameRewards(const GC_GET_REWARD& data);
};
