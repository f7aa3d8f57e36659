#include "app/layer/package/PackageLayer.h"

#include "app/events/LinkEvents.h"
#include "app/layer/box/TreasureBoxDetailsLayer.h"
#include "app/layer/package/PackageDescription.h"
#include "app/layer/package/PackageTableViewBoard.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/AskServer.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Pictures.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr Size GridDesign{733, 480};
constexpr float DesignWidth = 1334;
constexpr float Margin = 20;
constexpr float TabsHeight = 64;
constexpr const char* ContentsName = "boxDetailsLayer";

PackageDataManager& backpack() { return PackageDataManager::getInstance(); }
} // namespace

PackageLayer::PackageLayer() {
    for (const char* sheet : {"plist/ui_package", "plist/ui_item"}) Pictures::loadSheet(sheet);
    addChild(PageFrame::create("package", [] { G_ViewManager::Pop(); }));

    const Rect body = PageFrame::body();
    const Size grid{GridDesign.width * Director::safeArea().width / DesignWidth, GridDesign.height};
    const auto ground = NineSlice::create("#main_panel.png", {grid.width + 2 * Margin, grid.height + 2 * Margin});
    _board = ground->addChild(std::make_shared<PackageTableViewBoard>(grid, cellClickCallback), Vec2{Margin, Margin});
    _tabs = RadioGroupFactory::createPropNodeRadioGroup(
        {{"all"}, {"items", "#ui_shop_icon_prop.png"}, {"suppl_package", "#ui_shop_icon_box.png"}},
        [this](int index) { chooseTab(index); });
    const auto left = column({fit(_tabs, {ground->width(), TabsHeight}), ground}, 4);
    const auto description = std::make_shared<PackageDescription>(
        Size{std::min(480.f, body.width - left->width() - 3 * Margin), left->height()});
    addChild(row({left, description}, Margin), pinTo(body, Anchor::Center));

    pushEventListener<GC_BACKPACK>(this, &PackageLayer::receivePackageItems);
    pushEventListener<GC_BACKPACK_UPDATE>(this, &PackageLayer::receivePackageUpdate);
    pushEventListener<GC_BOX_DETAIL>(this, &PackageLayer::receiveBoxDetail);
    pushEventListener<ASK_ANEW>([] { SendCG_GET_BACKPACK(); });
    askServer<GC_BACKPACK>(CG_GET_BACKPACK{}, [] {}, {.isRepeatable = true});
}

void PackageLayer::receivePackageItems(const GC_BACKPACK& reply) {
    if (std::exchange(_isFilled, true)) return backpack().renew(reply.items);
    backpack().initData(reply.items);
    _tabs->setHighlightedByIndex(PackageDataManager::All);
    _board->setDataSource(backpack().getItemDataListByIndex(PackageDataManager::All));
}

void PackageLayer::receivePackageUpdate(const GC_BACKPACK_UPDATE& change) { backpack().updateChangeData(change.items); }

void PackageLayer::receiveBoxDetail(const GC_BOX_DETAIL& reply) {
    if (childByName(ContentsName)) return;
    const auto open = [id = reply.id] { PackageDataManager::useItem(id); };
    addChild(std::make_shared<TreasureBoxDetailsLayer>(reply.id, reply.items, open), {.z = 1, .name = ContentsName});
}

void PackageLayer::cellClickCallback(const PackageItem::Entry& entry) { backpack().setSelectItemData(entry->id.get()); }

void PackageLayer::chooseTab(int index) {
    backpack().setSelectFirstByIndex(index);
    _board->setDataSource(backpack().getItemDataListByIndex(index));
}
