#include "app/layer/package/PackageDataManager.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/weapon/data/WeaponManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Modules.h"
#include "game/Enums.h"

namespace {
int tabOf(int itemType) {
    switch (itemType) {
        case ItemType::BOX:
            return PackageDataManager::Boxes;
        case ItemType::WEAPON_TRIAL:
        case ItemType::EXP_CARD:
        case ItemType::GOLD_CARD:
            return PackageDataManager::Things;
        default:
            return PackageDataManager::All;
    }
}
} // namespace

PackageDataManager& PackageDataManager::getInstance() { return Modules::get<PackageDataManager>(); }

PackageDataManager::PackageDataManager() {
    initData({});
    _trials += EventManager::addEventListener<GC_WEAPON_EXPERIENCE>(WeaponManager::noteExperience);
    _trials += EventManager::addEventListener<GC_USE_EXPERIENCE_ITEM_RESULT>([] { Toast::show("use_success"); });
}

void PackageDataManager::initData(const Items& items) {
    for (auto& each : _allList) {
        each = std::make_unique<BindArray<Entry>>();
        each->eventEnabled();
    }
    for (const record::BackpackItem& item : items) addToLists(getPackageItemData(item));
    setSelectFirstByIndex(All);
}

PackageDataManager::Entry PackageDataManager::getPackageItemData(const record::BackpackItem& item) {
    const ItemTextInfo texts = i18n::getItemInfo(item.id);
    auto entry = std::make_shared<PackageItemData>();
    entry->id.set(item.id);
    entry->count.set(item.count);
    entry->type.set(item.itemType);
    entry->operationType.set(item.operationType);
    entry->sellType.set(item.sellType);
    entry->sellPrice.set(item.sellPrice);
    entry->name.set(texts.name);
    entry->description.set(texts.description);
    return entry;
}

void PackageDataManager::addToLists(const Entry& entry) {
    addPackageItemData(All, entry);
    if (const int tab = tabOf(entry->type.get()); tab != All) addPackageItemData(tab, entry);
}

void PackageDataManager::setSelectFirstByIndex(int index) {
    _index = index;
    const BindArray<Entry>& shown = getItemDataListByIndex(index);
    if (shown.isEmpty()) return selectItemData.selectData.set(nullptr);
    setSelectItemData(shown.at(1)->id.get());
}

void PackageDataManager::setSelectItemData(int id) {
    Entry chosen = selectItemData.selectData.get();
    for (const Entry& entry : getItemDataListByIndex(All)) {
        const bool isChosen = entry->id.get() == id;
        entry->isSelect.set(isChosen);
        if (isChosen) chosen = entry;
    }
    selectItemData.selectData.set(chosen);
}

void PackageDataManager::updateChangeData(const Items& items) {
    for (const record::BackpackItem& item : items) {
        const BindArray<Entry>& all = getItemDataListByIndex(All);
        const int known = all.findIndex([&](const Entry& entry) { return entry->id.get() == item.id; });
        if (item.count == 0)
            removeItem(item.id);
        else if (known)
            all.at(known)->count.set(item.count);
        else
            addToLists(getPackageItemData(item));
    }
    for (const record::BackpackItem& item : items) {
        if (item.count == 0) selectAnotherThan(item.id);
    }
}

void PackageDataManager::renew(Items items) {
    for (const Entry& entry : getItemDataListByIndex(All)) {
        const int id = entry->id.get();
        if (!findIn(items, id, &record::BackpackItem::id)) items.push_back({.id = id});
    }
    updateChangeData(items);
}

void PackageDataManager::updateItemCount(int id, int count) {
    if (count == 0) {
        removeItem(id);
        return selectAnotherThan(id);
    }
    for (const Entry& entry : getItemDataListByIndex(All)) {
        if (entry->id.get() == id) entry->count.set(count);
    }
}

void PackageDataManager::removeItem(int id) {
    for (auto& each : _allList)
        each->removeAt(each->findIndex([id](const Entry& entry) { return entry->id.get() == id; }));
}

void PackageDataManager::selectAnotherThan(int id) {
    const Entry& selected = selectItemData.selectData.get();
    if (selected && selected->id.get() == id) setSelectFirstByIndex(_index);
}

void PackageDataManager::useItem(int id, Weak<Control> button) {
    const auto report = [](const GC_USE_ITEM_RESULT& reply) {
        if (reply.success != 1) Toast::show("use_failed");
    };
    askServer<GC_USE_ITEM_RESULT>(CG_USE_ITEM{id}, report, {.control = button});
}

void PackageDataManager::sellItem(int id, Weak<Control> button) {
    const auto settle = [](const GC_SELL_ITEM_RESULT& reply) {
        if (reply.success != 1) return Toast::show("sell_failed");
        Toast::show("sell_success");
        getInstance().updateItemCount(reply.id, reply.count);
    };
    askServer<GC_SELL_ITEM_RESULT>(CG_SELL_ITEM{.id = id, .count = 1}, settle, {.control = button});
}
