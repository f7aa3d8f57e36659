#include "app/utility/UserInfo.h"
#include "game/debug/screens/Rows.h"
#include "game/shooting/ShootingBuyTimesDialog.h"
#include "game/shooting/ShootingCloseDialog.h"
#include "game/shooting/ShootingExchangeDialog.h"
#include "game/shooting/ShootingRuleDialog.h"
#include "game/shooting/ShootingShopBuyDetail.h"
#include "game/shooting/ShootingShopView.h"
#include "game/shooting/ShootingTest.h"
#include "game/shooting/ShootingTestBuyDialog.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/shooting/ShootinhTestResult.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
namespace TicketKinds = ShootingDefined::ItemTypes;

// Something of every kind.
record::RodeoShop fullTicketShop() {
    record::RodeoShop shop{.shopType = ShootingDefined::ShopTypes::Gold};
    const auto add = [&](int type, int id, int count = 1, int limit = -1, int bought = 0) {
        shop.shopItems.push_back({.id = static_cast<int>(shop.shopItems.size()) + 1,
                                  .itemType = type,
                                  .itemId = id,
                                  .itemNum = count,
                                  .buyTimes = bought,
                                  .limit = limit,
                                  .costType = TicketKinds::GoldTicket,
                                  .costNum = 99'999});
    };
    add(TicketKinds::Brawler, 100015, 1, 1);
    add(TicketKinds::Weapon, 10006, 1, 999);
    add(TicketKinds::Dance, 9017);
    add(TicketKinds::Parachute, 6014, 1, 1, 1);
    add(TicketKinds::Flag, 8031, 20);
    add(TicketKinds::Gems, 1, 99'999, 3, 3);
    add(TicketKinds::Coins, 2, 99'999);
    add(TicketKinds::Virtual, 1);
    add(TicketKinds::Box, 90003);
    add(TicketKinds::Paint, 10013);
    return shop;
}

// As if the server had answered.
void openRange() {
    GC_GET_RODEO_INFO_MESSAGE info{.intergral = Largest,
                                   .goldTrophy = Largest,
                                   .silverTrophy = Largest,
                                   .free = 3,
                                   .leftTimes = 99'996,
                                   .timesCost = 99'999,
                                   .rodeoShops = {fullTicketShop()}};
    G_ShootingVM().OnEnter();
    EventManager::dispatchEvent(info);
}

void dealDuel() {
    openRange();
    constexpr int Kinds[] = {TicketKinds::IntergralTicket, TicketKinds::SilverTicket, TicketKinds::GoldTicket};
    GC_RODEO_START_MESSAGE duel{.leftTimes = 99'999, .lifeTimes = 99, .buylifeCost = 99'999};
    for (int level = 0; level < 6; ++level) {
        duel.rodeoInfos.push_back({.index = level + 1,
                                   .monsterId = 100001 + level,
                                   .gunMoveSpeed = 200,
                                   .gunMoveRange = 100,
                                   .bulletRange = 20,
                                   .bulletSpeed = 1000,
                                   .attackScope = "76:96",
                                   .moveRoute = "44_1_800,100_0_300",
                                   .rewardItemType = Kinds[level % 3],
                                   .rewardItemNum = 99'999,
                                   .rewardDouble = level % 2,
                                   .canBiHit = 1});
    }
    G_ShootingVM().OnReceiveGameStart(duel);
}

const ShootingShopItemListVM& openTicketShop() {
    openRange();
    const auto shop = G_ShootingVM().ShopVM().GetByType(ShootingDefined::ShopTypes::Gold);
    G_ViewManager::Add(ShootingShopView::Create(*shop));
    return *shop;
}

// The dialog that buys the entry with this number, counted from 1.
template <class Dialog>
Dialog& openPurchase(int entry) {
    const auto dialog = Dialog::Create(openTicketShop().List().at(entry));
    G_ViewManager::Add(dialog);
    return *dialog;
}

ShootingTest& openDuel() {
    dealDuel();
    const auto field = ShootingTest::Create();
    G_ViewManager::Push(field);
    return *field;
}

void openResult(int cleared) {
    dealDuel();
    for (int i = 0; i < cleared; ++i) G_ShootingVM().Game().Hit();
    G_ViewManager::Push(ShootinhTestResult::Create());
}

// The next duel's levels are on the field at once.
void openTuning() {
    ShootingTest& field = openDuel();
    field.ReLoad();
    field.AddDebugLayer();
}

constexpr Row RangeRowTable[] = {
    {"range", openRange},
    {"range_rules",
     [] {
         openRange();
         G_ViewManager::Add(ShootingRuleDialog::Create());
     }},
    {"range_tries",
     [] {
         openRange();
         G_ViewManager::ViewHead().addChild(ShootingBuyTimesDialog::Create(), 1);
     }},
    {"range_shop", [] { openTicketShop(); }},
    {"range_buy", [] { openPurchase<ShootingShopBuyDetail>(2); }},
    {"range_sold_out", [] { openPurchase<ShootingShopBuyDetail>(6); }},
    {"range_claim", [] { openPurchase<ShootingExchangeDialog>(8); }},
    {"range_claim_check", [] { openPurchase<ShootingExchangeDialog>(8).SetCommitMode(); }},
    {"range_duel", [] { openDuel(); }},
    {"range_life", [] { openDuel().addChild(ShootingTestBuyDialog::Create(G_ShootingVM().Game()), 1); }},
    {"range_closed",
     [] {
         openDuel();
         G_ViewManager::Add(ShootingCloseDialog::Create());
     }},
    {"range_won", [] { openResult(6); }},
    {"range_lost", [] { openResult(0); }},
    {"range_tuning", openTuning, Developers},
};
} // namespace

std::span<const Row> rangeRows() { return RangeRowTable; }

} // namespace DebugScreens
