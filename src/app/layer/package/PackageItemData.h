// An item of the backpack, as its cell and its description watch it.
#pragma once

#include <memory>
#include <string>

#include "varogame/Property.h"

class PackageItemData {
public:
    Property<bool> isSelect = false;
    Property<int> id = 0;
    Property<int> count = 0;
    Property<int> type = 0; // an ItemType
    Property<int> operationType = 0;
    Property<int> sellType = 0;
    Property<int> sellPrice = 0;
    Property<std::string> name;
    Property<std::string> description;

    // Three decimal digits say what may be done with it.
    bool canUse() const { return operationType.get() % 10 == 1; }
    bool canSell() const { return operationType.get() % 100 >= 10; }
    bool hasContents() const { return operationType.get() >= 100; }
};

struct PackageSelectItemData {
    // Null while none is selected.
    Property<std::shared_ptr<PackageItemData>> selectData;
};
