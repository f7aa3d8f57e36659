#include "app/layer/main/sales/SalesPackagesDefine.h"

#include "app/i18n/i18n.h"
#include "app/utility/TextTools.h"
#include "engine/Log.h"

namespace SalesPackagesDefine {
namespace {
struct LayoutItem {
    int salesId;
    ItemInfo item;
};

constexpr int GoldName = 30302;

constexpr LayoutItem LayoutList[] = {
    {1, {8006, 8006, PrizeTypes::Flag}},          {1, {10019, 10019, PrizeTypes::Weapon}},
    {1, {2, GoldName, PrizeTypes::Gold}},         {2, {100002, 100002, PrizeTypes::Role}},
    {2, {80002, 80002, PrizeTypes::Fragment}},    {2, {80001, 80001, PrizeTypes::Fragment}},
    {2, {8002, 8002, PrizeTypes::Flag}},          {2, {2, GoldName, PrizeTypes::Gold}},
    {2, {10018, 10018, PrizeTypes::Weapon}},      {3, {100008, 100008, PrizeTypes::Role}},
    {3, {10018, 10018, PrizeTypes::Weapon}},      {3, {9005, 9005, PrizeTypes::Expression}},
    {3, {10102, 10102, PrizeTypes::WeaponPaint}}, {3, {6006, 6006, PrizeTypes::Parachute}},
    {3, {2, GoldName, PrizeTypes::Gold}},         {4, {80003, 80003, PrizeTypes::Fragment}},
    {4, {2, GoldName, PrizeTypes::Gold}},         {5, {100009, 100009, PrizeTypes::Role}},
    {5, {10008, 10008, PrizeTypes::Weapon}},      {5, {2, GoldName, PrizeTypes::Gold}},
};
} // namespace

const ItemInfo* getItemInfo(int salesId, int itemId) {
    for (const LayoutItem& row : LayoutList) {
        if (row.salesId == salesId && row.item.id == itemId) return &row.item;
    }
    logError("getItemInfo not find item: {}, salesId: {}", itemId, salesId);
    return nullptr;
}

std::string nameOf(const ItemInfo& item, int count) {
    const auto prize = i18n::getLuckyPrizeInfo(item.i18nId);
    return replaceAll(prize ? prize->name : i18n::getItemInfo(item.i18nId).name, "{1}", std::to_string(count));
}

} // namespace SalesPackagesDefine
