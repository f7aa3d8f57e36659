// The state of one of the dungeon wheel's three gift boxes, for screens to watch.
#pragma once

#include "varogame/Property.h"

struct LuckBoxData {
    Property<int> received; // 1: claimed
    Property<int> unlock;   // 1: may be claimed
    Property<int> rewardId; // in the table `gift`
};
