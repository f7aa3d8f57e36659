// The player's backpack as the server last described it, in the lists of the backpack page's tabs, and the item that is
// selected there. It also sends the requests for an item, so that a reply counts even if the page has closed.
#pragma once

#include <array>
#include <vector>

#include "app/layer/package/PackageItemData.h"
#include "engine/Weak.h"
#include "varogame/BindArray.h"

class Control;
namespace record {
struct BackpackItem;
}

class PackageDataManager {
public:
    using Entry = std::shared_ptr<PackageItemData>;
    using Items = std::vector<record::BackpackItem>;

    // The tabs.
    static constexpr int All = 1;
    static constexpr int Things = 2;
    static constexpr int Boxes = 3;

    static PackageDataManager& getInstance();
    PackageDataManager();

    // Creates new lists; old ones that views still show stay as they are.
    void initData(const Items& items);
    static Entry getPackageItemData(const record::BackpackItem& item);
    void addPackageItemData(int index, Entry entry) { list(index).push(std::move(entry)); }
    const BindArray<Entry>& getItemDataListByIndex(int index) const { return *_allList[index - 1]; }

    // Selects the tab's first item, and remembers the tab for when the selected item is gone.
    void setSelectFirstByIndex(int index);
    void setSelectItemData(int id);
    PackageSelectItemData selectItemData;

    // Adds new items, updates known ones, and removes those with a count of 0.
    void updateChangeData(const Items& items);
    void updateItemCount(int id, int count);
    // Takes the whole list again, but keeps the selection and the tab.
    void renew(Items items);

    // These two ask the server, and `button` takes no tap until it has answered.
    static void useItem(int id, Weak<Control> button = {});
    static void sellItem(int id, Weak<Control> button = {});

private:
    BindArray<Entry>& list(int index) { return *_allList[index - 1]; }
    void addToLists(const Entry& entry);
    void removeItem(int id);
    void selectAnotherThan(int id);

    std::array<std::unique_ptr<BindArray<Entry>>, 3> _allList;
    int _index = All;
    Connections _trials;
};
