// One section of the shop: a titled block of offers.
#pragma once

#include <memory>
#include <vector>

#include "app/layer/shop/ShopDefinition.h"
#include "app/layer/shop/data/ShopItemData.h"
#include "varogame/BindArray.h"

struct ShopMassiveRow {
    const ShopDefinition::Title* title = nullptr; // never null
    int pageType = 0;
    int sort = 0;
    int cutDown = 0;    // seconds left; 0 for a section without an end
    bool isNew = false; // has a free offer that the player hasn't taken yet
    std::vector<ShopItemRow> list;
};

class ShopMassiveData {
public:
    using Item = std::shared_ptr<ShopItemData>;

    explicit ShopMassiveData(ShopMassiveRow row);

    const ShopMassiveRow& Source() const { return _row; }
    const BindArray<Item>& getShopDataList() const { return _listData; }
    bool IsForPackages() const { return _row.title->number >= ShopDefinition::Titles::FirstPackages; }
    // True if its time has run out, or its only package has been bought. The everyday sections stay even when sold out.
    bool IsOver() const;

    // -1 once its time has run out.
    Property<int> cutDown;
    // False when it is to leave the screen.
    Property<bool> visible = true;
    Property<bool> isNew;

private:
    const ShopMassiveRow _row;
    BindArray<Item> _listData;
};
