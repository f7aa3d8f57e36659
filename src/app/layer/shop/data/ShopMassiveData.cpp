#include "app/layer/shop/data/ShopMassiveData.h"

ShopMassiveData::ShopMassiveData(ShopMassiveRow row) : cutDown(row.cutDown), isNew(row.isNew), _row(std::move(row)) {
    for (const ShopItemRow& item : _row.list) _listData.push(std::make_shared<ShopItemData>(item));
}
