#include "app/layer/items/ItemsLayer.h"

#include "app/layer/items/ItemDescription.h"
#include "app/layer/items/ItemTableViewBoard.h"
#include "engine/Pictures.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"

ItemsLayer::ItemsLayer(const std::vector<int>& ids, int showId) : StackView("hide") {
    for (const char* sheet : {"plist/ui_battle_items", "plist/ui_task"}) Pictures::loadSheet(sheet);
    addChild(PageFrame::create("items", [] { G_ViewManager::Pop(); }));
    ItemDataManager& items = ItemDataManager::getInstance();
    // Created first, because it must notice the first selection.
    const auto description = std::make_shared<ItemDescription>(showId);
    const auto board = std::make_shared<ItemTableViewBoard>(
        items.initData(ids, showId),
        [&items](const ItemDataManager::Item& item) { items.setSelectItemData(item->itemId); });
    const Rect body = PageFrame::body();
    addChild(fit(row({board, description}, 20), body.grown(-16).size()), pinTo(body, Anchor::Center));
}
