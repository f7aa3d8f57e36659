#include "app/layer/vip/data/VipLevelData.h"

#include "app/i18n/i18n.h"
#include "engine/Log.h"

using VipDefinition::GroupBagTypes;

VipGiftBagData::VipGiftBagData(const ConfigItem& item)
    : id(item.itemId), itemType(item.itemType), count(item.itemCount) {
    const bool isGold = itemType == VipDefinition::ItemTypes::Gold;
    if (!isGold && itemType != VipDefinition::ItemTypes::Token) return;
    name = i18n::text(isGold ? "gold" : "fungible");
    description = fmt::format("{} {}", count, name);
    icon = isGold ? "#pb_gold.png" : "#pb_fungible.png";
}

VipGiftBagGroupData::VipGiftBagGroupData(GroupBagTypes type, const VipRow& row) {
    const bool isWeekly = type == GroupBagTypes::Week;
    title = isWeekly ? i18n::text("vip_tips_3") : fmt::format("VIP{} {}", row.level, i18n::text("vip_gift_bag"));
    description = isWeekly ? i18n::text("vip_tips_2") : i18n::text("vip_tips_1", {row.level, row.costGemsItem});
    for (const ConfigItem& item : isWeekly ? row.freeItemList : row.gemsItemList) group.emplace_back(item);
}

VipLevelData::VipLevelData(const VipRow& row)
    : _level(row.level),
      _expAddition(row.expAddition),
      _seasonExpAddition(row.seasonAddition),
      _goldAddition(row.goldAddition),
      _totalPay(row.totalPay),
      _exclusiveBags(GroupBagTypes::Privildge, row),
      _weekBags(GroupBagTypes::Week, row) {
    for (const VipDefinition::Privilege& privilege : VipDefinition::privilegesOf(row.level)) _vipGroup.push(privilege);
}
