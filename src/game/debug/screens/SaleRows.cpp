// What the first generation sells: its buy dialogs, packages, cards and season.
#include "app/dialog/BuyDialog.h"
#include "app/dialog/BuyNumberDialog.h"
#include "app/dialog/BuyPackagesDialog.h"
#include "app/dialog/BuyWeaponDialog.h"
#include "app/dialog/BuyWeaponPaint.h"
#include "app/dialog/SeasonSaleDialog.h"
#include "app/events/ShopEvents.h"
#include "app/layer/SceneOrder.h"
#include "app/layer/main/sales/SalesPackagesButton.h"
#include "app/layer/monthly/BuyMonthlyLayer.h"
#include "app/layer/season/SeasonBuyFinishPopup.h"
#include "app/layer/season/SeasonBuyGoldPopup.h"
#include "app/layer/season/SeasonMainLayer.h"
#include "app/layer/season/SeasonModule.h"
#include "app/layer/season/SeasonTaskMainLayer.h"
#include "app/layer/season/SeasonTaskManager.h"
#include "app/manager/DialogManager.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/season/SeasonMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/scenes/KestDebugCode.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/Enums.h"
#include "game/debug/BarePage.h"
#include "game/debug/Fixtures.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
constexpr int FiveDays = 432'000'000; // in milliseconds
constexpr int PackageCount = 5;

BuyItem dearItem(int most) {
    return {.id = 7,
            .itemType = ItemType::WEAPON,
            .itemId = 10018,
            .name = ReadyText("Jungle Assault Rifle"),
            .description = "SeasonTicketHelp",
            .goldPrice = Largest,
            .diamondPrice = Largest,
            .fungiblePrice = 999'999,
            .perBuyNumber = most};
}

void offerPackages() {
    SalesPackagesManager& manager = GetSalesPackagesInstance();
    GC_SALES_PACKAGES offers;
    for (int id = 1; id <= PackageCount; ++id) offers.packages.push_back({id, 999'999, 999'999, FiveDays});
    manager.receivePackages(offers);
}

void openPackage(int id, const std::vector<int>& items, bool isOwned = false) {
    offerPackages();
    GC_SALES_PACKAGE_INFO info{.salesId = id};
    for (const int item : items) info.items.push_back({.id = item, .count = 999'999, .owned = isOwned});
    EventManager::dispatchEvent(info);
}

// As on a lobby's page: for each list that comes, a row of buttons.
void addButtonRow(Node& page) {
    const auto buttons = page.addChild(Node::create(), Director::center() - Vec2{240, 0});
    listen<ADD_SALES_PACKAGES_BUTTON>(buttons.get(), [row = buttons.get()] {
        row->removeAllChildren();
        for (const auto& package : GetSalesPackagesInstance().getPackages()) {
            const float x = 120 * static_cast<float>(row->children().size());
            row->addChild(SalesPackagesButton::create(package))->setPosition({x, 0});
        }
    });
}

void showButtons() {
    addButtonRow(openBarePage("SalesPackagesButton"));
    SalesPackagesManager::debugCreate();
}

void askServerForPackages() {
    addButtonRow(*Director::runningScene());
    GetSalesPackagesInstance().updatePackages();
}

void askForPackage() {
    openPackage(3, {100008, 10018, 9005, 10102, 6006, 2}, true);
    DialogManager::openDialog<BuyPackagesDialog>(GetSalesPackagesInstance().getPackagesById(3));
}

// --- Cards, gems and the season.

void openCards() {
    UserInfo::setMonthlyCardDays(int64_t{9999} * 86400);
    Director::runningScene()->addChild(std::make_shared<BuyMonthlyLayer>(), {.z = SceneOrder::Dialog});
}

void openRecharge() {
    ViewRoute::current().GoTo("PayView");
    EventManager::dispatchEvent(
        GC_GET_FIRSTEXCHANGE_INFO{.isexchange = 1, .fristexchangelist = {{1, 2}, {2, 1}, {3, 0}}});
    GC_GET_RECHARGE_LIST offers;
    for (int id = 1; id <= 7; ++id)
        offers.rechargeInfos.push_back(
            {.id = id, .rmb = 99'999, .gems = 999'999, .firstAddGems = id % 2 * 999'999, .addGems = 99'999});
    EventManager::dispatchEvent(offers);
}

void tellSeason(bool hasTicket) {
    KestDebugCode::initSeason();
    if (hasTicket) return;
    GC_SHOW_SEASON_REWARD pass = GetSeasonInstance().pass();
    pass.hasTicket = 0;
    for (record::SeasonLevelReward& reward : pass.ticketRewards) reward.state = 1;
    EventManager::dispatchEvent(pass);
}

void openSeason(bool hasTicket) {
    EventManager::dispatchEvent(GC_SEASON_LEVEL_UP{.from = 19, .to = 19, .curExp = 30'000, .maxExp = 30'000});
    G_ViewManager::Push(std::make_shared<SeasonMainLayer>());
    tellSeason(hasTicket);
}

void sellTicket() {
    tellSeason(false);
    std::make_shared<SeasonBuyGoldPopup>()->popup();
}

void openSeasonTasks() {
    const auto grade = Fixtures::read("weapon/gradeinfo.json");
    if (!grade) return;
    GetSeasonTaskManager().parseGradeInfo(*grade);
    G_ViewManager::Push(SeasonTaskMainLayer::create());
}

constexpr Row SaleRows[] = {
    {"buy", [] { DialogManager::openDialog<BuyDialog>({dearItem(1)}); }, Developers},
    {"buy_several", [] { DialogManager::openDialog<BuyNumberDialog>({dearItem(9999)}); }, Developers},
    {"buy_one", [] { DialogManager::openDialog<BuyNumberDialog>({dearItem(1)}); }, Developers},
    {"buy_weapon", [] { DialogManager::openDialog<BuyWeaponDialog>(DataManager::weaponTable().at(10018)); },
     Developers},
    {"buy_paint", [] { DialogManager::openDialog<BuyWeaponPaint>(DataManager::weaponTable().at(10002)); }, Developers},
    {"package_buttons", showButtons, OlderLobby},
    {"packages", askServerForPackages, OlderLobby},
    {"package_1",
     [] {
         openPackage(1, {8006, 10019, 2});
     },
     OlderLobby},
    {"package_2",
     [] {
         openPackage(2, {100002, 80002, 80001, 8002, 2, 10018});
     },
     OlderLobby},
    {"package_3",
     [] {
         openPackage(3, {100008, 10018, 9005, 10102, 6006, 2});
     },
     OlderLobby},
    {"package_4",
     [] {
         openPackage(4, {80003, 2});
     },
     OlderLobby},
    {"package_5",
     [] {
         openPackage(5, {100009, 10008, 2});
     },
     OlderLobby},
    {"package_again", askForPackage, OlderLobby},
    {"cards", openCards, Developers},
    {"recharge", openRecharge, Developers},
    {"season_sale", [] { DialogManager::openDialog<SeasonSaleDialog>(); }, Developers},
    {"season", [] { openSeason(false); }, Developers},
    {"season_with_ticket", [] { openSeason(true); }, Developers},
    {"season_ticket", sellTicket, Developers},
    {"season_ticket_bought", [] { DialogManager::openDialog<SeasonBuyFinishPopup>(); }, Developers},
    {"season_tasks", openSeasonTasks, Developers},
};
} // namespace

std::span<const Row> saleRows() { return SaleRows; }

} // namespace DebugScreens
