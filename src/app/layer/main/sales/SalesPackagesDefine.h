// The client's data about the goods in each sales package: their kind, and the id of their texts.
#pragma once

#include <string>

namespace SalesPackagesDefine {

enum class PrizeTypes { Flag = 1, Weapon, WeaponPaint, Role, Fragment, Expression, Parachute, Gold };

struct ItemInfo {
    int id = 0; // as the server names it
    int i18nId = 0;
    PrizeTypes type{};
};

// Null, and a line in the log, for an item that the package doesn't have.
const ItemInfo* getItemInfo(int salesId, int itemId);
// "" for an item without a text. The name of gold contains the count.
std::string nameOf(const ItemInfo& item, int count = 1);

} // namespace SalesPackagesDefine
