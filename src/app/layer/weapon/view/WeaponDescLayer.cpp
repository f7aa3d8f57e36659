#include "app/layer/weapon/view/WeaponDescLayer.h"

#include "app/events/InventoryEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponDescCell.h"
#include "app/layer/weapon/view/WeaponDetailsView.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/ui/Layout.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"

namespace {
constexpr float DescCellGap = 18;
constexpr float PanelRim = 24;
} // namespace

WeaponDescLayer::WeaponDescLayer() {
    Pictures::loadSheet("plist/ui_weapon_icons");
    const auto ground = addChild(Sprite::create("bg_layer.png"), Director::center());
    ground->setScale(width() / ground->width(), height() / ground->height());
    const Size panel{getRealCorrdX(1254), getRealCorrdY(578)};
    addChild(NineSlice::create("#pb_bg_01.png", panel), Director::center());
    addCells(panel);
    // The equipped id may be that of a skin.
    mark(GetWeaponModuleInstance().GetWeaponId(UserInfo::getEquipWeaponId()));
}

void WeaponDescLayer::addCells(Size panel) {
    Nodes cells;
    for (const auto& [id, weapon] : DataManager::weaponTable()) {
        const auto cell = std::make_shared<WeaponDescCell>(*weapon, [weapon] { onTap(*weapon); });
        cells.push_back(_cells[id] = cell);
        _levels[id] = weapon->level;
    }
    const Size view{panel.width - 2 * PanelRim, panel.height - 2 * PanelRim};
    const auto columns =
        static_cast<size_t>((view.width + DescCellGap) / (WeaponDescCell::CellSize.width + DescCellGap));
    const auto list = addChild(ScrollView::create(view), Director::center() - view.center());
    list->setContent(grid(cells, columns, DescCellGap));
}

void WeaponDescLayer::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    pushEventListener<GC_WEAPON_LEVEL_UP>(this, &WeaponDescLayer::receiveUpgrade);
    pushEventListener<GC_EQUIP_WEAPON>(this, &WeaponDescLayer::receiveEquip);
}

void WeaponDescLayer::onTap(const WeaponRow& weapon) {
    if (weapon.openLevel > UserInfo::getLevel()) return Toast::show({"weapon_open_in_level", {weapon.openLevel}});
    WeaponDetailsView::showRunningScene(weapon.id);
}

// The weapon module applies both replies to the profile and the weapon table, and shows a refusal.

void WeaponDescLayer::receiveUpgrade(const GC_WEAPON_LEVEL_UP& reply) {
    if (!reply.msg.empty()) return;
    // After a login the server sends all levels again.
    if (std::exchange(_levels[reply.weaponId], reply.level) == reply.level) return;
    if (const auto cell = _cells.find(reply.weaponId); cell != _cells.end()) cell->second->setLevel(reply.level);
    EventManager::dispatchEvent(REFRESH_WEAPON_DETAILS{reply.weaponId});
    Toast::show(reply.level == 1 ? "PurchaseSuccessful" : "升级成功");
}

void WeaponDescLayer::receiveEquip(const GC_EQUIP_WEAPON& reply) {
    if (!reply.msg.empty()) return;
    mark(reply.weaponId);
    EventManager::dispatchEvent(REFRESH_WEAPON_DETAILS{reply.weaponId});
}

void WeaponDescLayer::mark(int weaponId) {
    const auto cell = _cells.find(weaponId);
    if (cell == _cells.end()) return;
    if (_marked) _marked->setEquipped(false);
    _marked = cell->second;
    _marked->setEquipped(true);
}
