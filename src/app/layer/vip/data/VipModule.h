// The player's VIP level and total payments, with what each level brings. Only the server changes the level.
#pragma once

#include <vector>

#include "app/layer/vip/data/VipLevelData.h"
#include "engine/Signal.h"
#include "varogame/Property.h"

struct GC_VIP_LEVEL_UP;

class VipModule {
public:
    VipModule();

    Property<int> level = 0;
    Property<int64_t> pay = 0;

    int getLevel() const { return level.get(); }
    int64_t getPay() const { return pay.get(); }
    bool isMaxLevel() const;
    // What the player still has to pay for the next level, and for a given one; 0 at the top.
    double getUpNeedPay() const;
    int64_t getNeedPayByLevel(int targetLv) const;
    // The paid share of the next level's total, from 0 to 1.
    float getProgress() const;
    // Null for a level without a row in the table; level 0 has none.
    const VipLevelData* getLevelData(int wanted) const;
    const VipLevelData* getNowLevelData() const { return getLevelData(getLevel()); }

private:
    void levelUp(const GC_VIP_LEVEL_UP& message);

    std::vector<VipLevelData> _levels;
    Connections _events;
};

// Created on the first call, from the profile at that time.
VipModule& GetVipInstance();
