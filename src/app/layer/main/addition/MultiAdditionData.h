// The player's boosts: cards that raise the experience or gold of matches, for some matches or some time, and the VIP
// level's share. The lobby passes each GC_USER_ADDITION on; views watch the properties.
#pragma once

#include "engine/Signal.h"
#include "varogame/Property.h"

struct GC_USER_ADDITION;

class MultiAdditionData {
public:
    struct ShowIcons {
        bool showExp = false;
        bool showGold = false;
        bool operator==(const ShowIcons&) const = default;
    };

    static MultiAdditionData& getInstance();
    MultiAdditionData();

    void updateAdditionData(const GC_USER_ADDITION& data);

    // The number of matches left with a factor of 2 or 1.5.
    Property<int> doubleExpTimes, doubleGoldTimes, onehalfExpTimes, onehalfGoldTimes;
    // The same in seconds; they run down by themselves.
    Property<int> doubleExpDate, doubleGoldDate, onehalfExpDate, onehalfGoldDate;
    // Factors: 1.2 is a fifth more.
    Property<double> vipExpAddition, vipGoldAddition;
    // Which kinds have a boost now.
    Property<ShowIcons> showIcons;

private:
    void updateShowIconsData();
    void updateVipLevel();
    void updateAdditionDate();

    Connections _connections;
};
