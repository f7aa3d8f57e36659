#include "app/layer/items/ItemDataManager.h"

#include "app/i18n/i18n.h"
#include "engine/Modules.h"

ItemDataManager& ItemDataManager::getInstance() { return Modules::get<ItemDataManager>(); }

ItemDataManager::Item ItemDataManager::getItemData(int itemId) {
    const ItemTextInfo texts = i18n::getBattleItemInfo(itemId);
    auto item = std::make_shared<ItemListItemData>();
    item->itemId = itemId;
    item->name = texts.name;
    item->description = texts.description;
    return item;
}

const BindArray<ItemDataManager::Item>& ItemDataManager::initData(const std::vector<int>& ids, int showId) {
    std::vector<Item> items;
    for (const int id : ids) items.push_back(getItemData(id));
    _itemDataList.assign(std::move(items));
    if (_itemDataList.findIndex([showId](const Item& item) { return item->itemId == showId; }))
        setSelectItemData(showId);
    return _itemDataList;
}

void ItemDataManager::setSelectItemData(int itemId) {
    for (const Item& item : _itemDataList) {
        item->isSelect.set(item->itemId == itemId);
        if (item->isSelect.get()) selectItemData.selectData.set(item);
    }
}
