// One VIP level with its privileges and its two gift bags.
#pragma once

#include <string>

#include "app/layer/vip/data/VipDefinition.h"
#include "app/manager/data/ConfigTables.h"
#include "varogame/BindArray.h"

struct VipGiftBagData {
    explicit VipGiftBagData(const ConfigItem& item);

    int id;
    int itemType;
    int count;
    // Empty unless the item is gold or tokens.
    std::string name;
    std::string description;
    std::string icon;
};

struct VipGiftBagGroupData {
    VipGiftBagGroupData(VipDefinition::GroupBagTypes type, const VipRow& row);

    std::string title;
    std::string description;
    std::vector<VipGiftBagData> group;
};

class VipLevelData {
public:
    using Privileges = BindArray<VipDefinition::Privilege>;

    explicit VipLevelData(const VipRow& row);

    int getLevel() const { return _level; }
    // Multipliers; 1 is no bonus.
    float getExpAddition() const { return _expAddition; }
    float getSeasonExpAddition() const { return _seasonExpAddition; }
    float getGoldAddition() const { return _goldAddition; }
    // What has to be paid altogether to reach the level.
    int getTotalPay() const { return _totalPay; }
    const Privileges& getVipGroup() const { return _vipGroup; }
    const VipGiftBagGroupData& getExclusiveBags() const { return _exclusiveBags; }
    const VipGiftBagGroupData& getWeekBags() const { return _weekBags; }

private:
    int _level;
    float _expAddition;
    float _seasonExpAddition;
    float _goldAddition;
    int _totalPay;
    Privileges _vipGroup;
    VipGiftBagGroupData _exclusiveBags;
    VipGiftBagGroupData _weekBags;
};
