// What a weapon's level can do, as a column of gauges and the size of its clip. Its origin is the middle of its upper
// edge.
#pragma once

#include <vector>

#include "engine/Node.h"

class WeaponCartridgeClipBar;
class WeaponPropBar;
struct WeaponStats;

class WeaponPropList : public Node {
public:
    static std::shared_ptr<WeaponPropList> Create() { return std::make_shared<WeaponPropList>(false); }
    // Also shows what the next level gains.
    static std::shared_ptr<WeaponPropList> CreateUpgrade() { return std::make_shared<WeaponPropList>(true); }

    explicit WeaponPropList(bool isUpgrade);

    void SetLevelInfo(const WeaponStats& level);
    void SetLevelUpgradeInfo(const WeaponStats& now, const WeaponStats& next);

private:
    std::vector<std::shared_ptr<WeaponPropBar>> _bars;
    std::shared_ptr<WeaponCartridgeClipBar> _clip;
};
