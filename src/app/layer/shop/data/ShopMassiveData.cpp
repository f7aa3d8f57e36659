#include "app/layer/shop/data/ShopMassiveData.h"

ShopMassiveData::ShopMassiveData(ShopMassiveRow row) : cutDown(row.cutDown), isNew(row.isNew), _row(std::move(row)) {
    for (const ShopItemRow& item : _row.list) _listData.push(std::make_shared<ShopItemData>(item));
}

bool ShopMassiveData::IsOver() const {
    if (cutDown.get() < 0) return true;
    if (!IsForPackages()) return false;
    return _listData.isEmpty() || (_listData.length() == 1 && _listData.at(1)->IsLimitReached());
}
