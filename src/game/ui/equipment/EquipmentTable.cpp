#include "game/ui/equipment/EquipmentTable.h"

#include "app/layer/Toast.h"
#include "app/sdk/VideoManager.h"
#include "engine/NineSlice.h"
#include "game/ClientConfig.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "game/ui/equipment/EquipmentIcon.h"
#include "game/ui/equipment/PropertyRows.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace {
using EquipDefined::ViewMode;

constexpr Size GridSize{566, 481};
constexpr float GridBottom = 76;
constexpr Size CapacitySize{330, 48};

// Rebuilds the module's list for this mode. Null if the mode has none.
const EquipModule::Equips* listFor(ViewMode mode) {
    EquipModule& module = *Globe::get<EquipModule>();
    if (mode == ViewMode::Free) return &module.Free();
    if (mode == ViewMode::Upgrade) return &module.StrengthenArray();
    if (mode == ViewMode::Steel) return &module.SteelArray();
    if (mode == ViewMode::Damage) return &module.Resolve();
    return nullptr;
}

const char* emptyText(ViewMode mode) {
    if (mode == ViewMode::Free) return "EquipBagEmpty";
    if (mode == ViewMode::Damage) return "EquipNoneToSalvage";
    if (Globe::get<EquipModule>()->All().isEmpty()) return "EquipNoneYet";
    return mode == ViewMode::Steel ? "EquipNoneToRefine" : "EquipNoneToEnhance";
}
} // namespace

EquipmentTable::EquipmentTable() {
    setSize(PanelSize);
    setAnchor(Anchor::Center);
    const float middle = PanelSize.width / 2;
    _tableView = addChild(BindTableView<EquipModule::Equip, EquipmentIcon>::create(
                              {.viewSize = GridSize,
                               .cellSize = {EquipmentIcon::Side, EquipmentIcon::Side},
                               .count = 6,
                               .space = 8,
                               .lineSpace = 8,
                               .top = 10}),
                          {.at = Vec2{middle - GridSize.width / 2, GridBottom}, .name = "bag"});
    _tableView->init(
        [this] {
            const auto icon = EquipmentIcon::Create();
            icon->SetTouchParent(*_tableView);
            return icon;
        },
        [this](EquipmentIcon& icon, const EquipModule::Equip& equip, CellPlace) {
            icon.SetMode(_viewMode);
            icon.SetData(equip);
        });
    _empty = addChild(paragraph("EquipBagEmpty", Style::Body.in(Palette::Silver), {400, 120}, Align::Center),
                      Vec2{middle, GridBottom + GridSize.height / 2});
    _empty->setVisible(false);
    addChild(Sprite::create("#equip_top2.png"), Vec2{middle, PanelSize.height - 18});
    _AddCapacity();
}

void EquipmentTable::_AddCapacity() {
    const auto band = addChild(NineSlice::create("#barrage_label_bg.png", CapacitySize), Vec2{PanelSize.width / 2, 42});
    band->setColor(Palette::Midnight);
    const float height = CapacitySize.height / 2;
    band->addChild(EquipDefined::NameText(LocalText("TotalAmount").resolve(), 85, 20),
                   {.at = Vec2{18, height}, .anchor = Anchor::Left});
    _count = band->addChild(label("", {20, Colors::White}, 120), {.at = Vec2{200, height}, .name = "capacity"});
    if (!G_ClientConfig::IsAudit())
        band->addChild(ButtonFactory::pictureButton("#equip_plus.png", [this] { _OnClickPlus(); }),
                       {.at = Vec2{CapacitySize.width - 30, height}, .name = "moreCells"});
    const EquipModule& module = *Globe::get<EquipModule>();
    keep(module.capacity.bind([this](int) { _UpdateCapacity(); }));
    keep(module.fillCount.bind([this](int) { _UpdateCapacity(); }));
    _UpdateCapacity();
}

void EquipmentTable::_UpdateCapacity() {
    const EquipModule& module = *Globe::get<EquipModule>();
    _count->setMyString(fmt::format("{}/{}", module.FillCount(), module.Capacity()));
}

void EquipmentTable::SetMode(ViewMode mode) {
    _viewMode = mode;
    Reload();
}

void EquipmentTable::Reload() {
    const EquipModule::Equips* list = listFor(_viewMode);
    _empty->setStringByKey(emptyText(_viewMode));
    _listChanges = {};
    if (list) {
        _tableView->setDataSource(*list);
        _listChanges = list->bind([this, list](const EquipModule::Equips::Change&) { _ShowIfEmpty(*list); });
        _ShowIfEmpty(*list);
    } else {
        _tableView->clearDataSource();
    }
    _UpdateCapacity();
}

void EquipmentTable::_ShowIfEmpty(const EquipModule::Equips& list) { _empty->setVisible(list.isEmpty()); }

void EquipmentTable::_OnClickPlus() {
    if (Globe::get<EquipModule>()->IsBagLargest()) return Toast::show("BagIsLargest");
    const auto dialog = Dialog::Create("UnlockInventory", "UnlockInventoryTips");
    dialog->AddCustomAgreeButton(ButtonFactory::createVideoButton({262, 82}, "WatchAds"), [](Dialog& asked) {
        asked.OnClose();
        GetVideoManager().showOrGrant(VideoSlot::pack);
    });
    dialog->AddBackButton();
    Popup::Enqueue(dialog);
}
