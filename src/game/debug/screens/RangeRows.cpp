#include "app/utility/UserInfo.h"
#include "game/debug/screens/Rows.h"
#include "game/shooting/ShootingBuyTimesDialog.h"
#include "game/shooting/ShootingCloseDialog.h"
#include "game/shooting/ShootingRuleDialog.h"
#include "game/shooting/ShootingTest.h"
#include "game/shooting/ShootingTestBuyDialog.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/shooting/ShootinhTestResult.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
namespace TicketKinds = ShootingDefined::ItemTypes;

// As if the server had answered.
void openRange() {
    GC_GET_RODEO_INFO_MESSAGE info{.intergral = Largest,
                                   .goldTrophy = Largest,
                                   .silverTrophy = Largest,
                                   .free = 3,
                                   .leftTimes = 99'996,
                                   .timesCost = 99'999};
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
    {"range_duel", [] { openDuel(); }},
    {"range_life", [] { openDuel().addChild(ShootingTestBuyDialog::Create(G_ShootingVM().Game()), 1); }},
    {"range_closed",
     [] {
         openDuel();
         G_ViewManager::Add(ShootingCloseDialog::Create(), 1);
     }},
    {"range_won", [] { openResult(6); }},
    {"range_lost", [] { openResult(0); }},
    {"range_tuning", openTuning},
};
} // namespace

std::span<const Row> rangeRows() { return RangeRowTable; }

} // namespace DebugScreens
