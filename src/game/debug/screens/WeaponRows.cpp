#include "app/events/WeaponEvents.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/RankProgressBar.h"
#include "app/layer/weapon/view/WeaponMainView.h"
#include "app/layer/weapon/view/WeaponPowerBar.h"
#include "app/manager/DialogManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Node.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/shop/ShopTipDialog.h"

namespace DebugScreens {

namespace {
constexpr int Veteran = 10009; // one level below its top
constexpr int Legend = 10017;  // not owned
constexpr int Rifle = 10002;
constexpr int TopLevel = 8;

void openWeapon(int id) {
    WeaponMainView::Create();
    EventManager::dispatchEvent(EventKeys::OpenDetails{id});
}

void openTopWeapon() {
    EventManager::dispatchEvent(GC_WEAPON_LEVEL_UP{.weaponId = Rifle,
                                                   .level = TopLevel,
                                                   .gold = static_cast<int>(UserInfo::getUserGold()),
                                                   .gems = static_cast<int>(UserInfo::getUserGem()),
                                                   .unlockSkinId = {Rifle + 200, Rifle + 300}});
    openWeapon(Rifle);
}

void openUpgrade() {
    openWeapon(Veteran);
    EventManager::dispatchEvent(EventKeys::OpenUpgrade{});
}

// The parts of the weapon pages that other screens use.
void showBars() {
    Node& stage = plainStage();
    const Vec2 middle = Director::center();
    const auto ranks = stage.addChild(RankProgressBar::CreateByWidth(184), middle + Vec2{-90, 120});
    ranks->SetData(9, 318, 250, 320);
    ranks->RunCupsTo(11, 351, 320, 400);
    const auto energy = stage.addChild(WeaponPowerBar::CreateBySize(), middle);
    energy->SetValues(720, 900);
    energy->AddPower(100);
    stage.addChild(WeaponPowerBar::Create(), middle - Vec2{0, 120})->SetPower(900, 0);
}

constexpr Row WeaponRows[] = {
    {"weapons", [] { WeaponMainView::Create(); }, OlderLobby},
    {"weapon_veteran", [] { openWeapon(Veteran); }, OlderLobby},
    {"weapon_locked", [] { openWeapon(Legend); }, OlderLobby},
    {"weapon_top", openTopWeapon, OlderLobby},
    {"weapon_upgrade", openUpgrade, OlderLobby},
    {"weapon_bars", showBars, OlderLobby},
    {"shop_tip", [] { DialogManager::showDialog(ShopTipDialog::CreateOpenGems()); }},
};
} // namespace

std::span<const Row> weaponRows() { return WeaponRows; }

} // namespace DebugScreens
