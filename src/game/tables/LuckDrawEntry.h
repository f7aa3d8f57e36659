// A prize in one of the wheel's ten places.
#pragma once

struct LuckDrawEntry {
    int id = 0;       // results name the prize by it
    int type = 0;     // an ItemType
    int rewardId = 0; // the item's id within its type
    int count = 0;    // before the multiplier
    int rare = 1;     // from 1
    int multiRate = 1;

    bool operator==(const LuckDrawEntry&) const = default;
};
