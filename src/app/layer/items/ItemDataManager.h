// The battle items that the catalog shows, and the one that is selected there.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "varogame/BindArray.h"
#include "varogame/Property.h"

struct ItemListItemData {
    Property<bool> isSelect = false;
    int itemId = 0;
    std::string name;
    std::string description;
};

struct ItemSelectItemData {
    // Null while none has been selected.
    Property<std::shared_ptr<ItemListItemData>> selectData;
};

class ItemDataManager {
public:
    using Item = std::shared_ptr<ItemListItemData>;

    static ItemDataManager& getInstance();

    static Item getItemData(int itemId);
    // Fills the list again and selects `showId`. If the list lacks that item, the selection stays as it was.
    const BindArray<Item>& initData(const std::vector<int>& ids, int showId);
    void setSelectItemData(int itemId);
    ItemSelectItemData selectItemData;

private:
    BindArray<Item> _itemDataList;
};
