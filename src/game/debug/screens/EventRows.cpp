// The events page with its pages, the first top-up, the VIP panel, and the festivals' dialogs.
#include "app/dialog/FoolsDayDialog.h"
#include "app/dialog/FortuneCatDialog.h"
#include "app/dialog/HalloweenExchangeDialog.h"
#include "app/dialog/HalloweenSellPackageDialog.h"
#include "app/layer/promotion/FirstPayDialog.h"
#include "app/layer/promotion/PromotionDataManager.h"
#include "app/layer/promotion/PromotionLayer.h"
#include "app/layer/promotion/PromotionState.h"
#include "app/layer/promotion/PromotionWinterLayer.h"
#include "app/layer/vip/VipPanel.h"
#include "app/layer/vip/data/VipModule.h"
#include "app/manager/DialogManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/scenes/KestDebugCode.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/ui/Arrange.h"
#include "game/debug/Fixtures.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
constexpr int64_t CatTime = 8'000'000; // in milliseconds
constexpr int NewcomersGifts = 1, FirstTopUp = 2, DailyGifts = 4, Winter = 6, CandyCarnival = 200;
constexpr const char* EveryReward =
    R"([{"itemId":2,"count":999999},{"itemId":100007,"count":1},{"itemId":10022,"count":20,"itemType":37},
    {"itemId":6006,"count":1},{"itemId":90003,"count":9999}])";

void openEvent(int eventId, int topUpState = PromotionState::NotDone) {
    GC_PROMOTION_LIST list;
    for (const int id : {NewcomersGifts, DailyGifts, CandyCarnival, FirstTopUp, 3, Winter, 201})
        list.promotions.push_back({.id = id,
                                   .promotionType = 1,
                                   .state = id == FirstTopUp ? topUpState : id % 2,
                                   .rewardInfo = EveryReward,
                                   .orderId = static_cast<int>(list.promotions.size())});
    PromotionDataManager::getInstance();
    EventManager::dispatchEvent(list);
    G_ViewManager::Push(std::make_shared<PromotionLayer>(eventId));
}

// Every state occurs.
std::vector<record::EventReward> sevenDays() {
    std::vector<record::EventReward> days;
    for (const int state : {3, 2, 4, 1, 1, 1, 1})
        days.push_back({state, {{.id = 2, .count = 999'999}, {.id = 100003, .count = 1}, {.id = 10002, .count = 30}}});
    return days;
}

void openCarnival() {
    openEvent(CandyCarnival);
    GC_PROMOTION_DETAIL rows{CandyCarnival};
    for (int id = 2001; id <= 2009; ++id)
        rows.promotions.push_back(
            {.id = id, .stageCount = 999, .doneCount = 999, .state = id % 4, .rewardInfo = EveryReward});
    EventManager::dispatchEvent(rows);
}

void openFirstPayOfFile() {
    if (const auto event = Fixtures::get<record::Promotion>("weapon/firstPay.json"))
        DialogManager::openDialog<FirstPayDialog>({event->id, event->state});
}

int64_t inHours(int hours) { return (Clock::nowSeconds() + int64_t{hours} * 3600) * 1000; }

void openHalloweenPackages() {
    DataManager::setActivityEndTime(HalloweenSellPackageDialog::ActivityId, inHours(720));
    const auto packages = Fixtures::list<record::PackageShopItem>("weapon/halloween.json");
    if (!packages.empty()) DialogManager::openDialog<HalloweenSellPackageDialog>(packages);
}

// As the server sells them.
void askForHalloweenPackages() {
    openHalloweenPackages();
    SendCG_EVENT_PACKAGE_INFO({});
}

void openVip(int level) {
    UserInfo::setVipLevel(level);
    UserInfo::setTotalPay(level == VipDefinition::TopLevel ? Largest : 300 * level);
    const auto host = std::make_shared<StackView>();
    host->addChild(PageFrame::create(ReadyText("VIP"), [] { G_ViewManager::Pop(); }));
    const Rect body = PageFrame::body();
    host->addChild(fit(std::make_shared<VipPanel>(), body.grown(-8).size()), pinTo(body, Anchor::Center));
    G_ViewManager::Push(host);
}

void openEvents() {
    PromotionDataManager::getInstance();
    KestDebugCode::initPromotionLayerData();
    G_ViewManager::Push(std::make_shared<PromotionLayer>());
}

constexpr Row EventRows[] = {
    {"events", openEvents},
    {"events_empty",
     [] {
         PromotionDataManager::getInstance();
         EventManager::dispatchEvent(GC_PROMOTION_LIST{});
         G_ViewManager::Push(std::make_shared<PromotionLayer>());
     }},
    {"event_newcomer",
     [] {
         openEvent(NewcomersGifts);
         EventManager::dispatchEvent(GC_ROOKIE_EVENT{1, sevenDays()});
     }},
    {"event_week",
     [] {
         openEvent(DailyGifts);
         EventManager::dispatchEvent(GC_PERDAY_EVENT{1, sevenDays()});
     }},
    {"event_top_up", [] { openEvent(FirstTopUp); }, Developers},
    {"event_carnival", openCarnival},
    {"first_top_up", openFirstPayOfFile, Developers},
    {"first_top_up_paid",
     [] {
         DialogManager::openDialog<FirstPayDialog>({FirstTopUp, PromotionState::Claimable});
     },
     Developers},
    {"event_winter", [] { openEvent(Winter); }},
    {"winter", [] { PromotionWinterLayer::create(); }, Developers},
    {"halloween", [] { DialogManager::openDialog<HalloweenExchangeDialog>(); }, Developers},
    {"halloween_packages", openHalloweenPackages, Developers},
    {"halloween_shop", askForHalloweenPackages, Developers},
    {"fortune_cat", [] { DialogManager::openDialog<FortuneCatDialog>({Clock::nowMs() + CatTime}); }, Developers},
    {"fools_day", [] { DialogManager::openDialog<FoolsDayDialog>(); }, Developers},
    {"vip_none", [] { openVip(0); }, Developers},
    {"vip_six", [] { openVip(6); }, Developers},
    {"vip_top", [] { openVip(VipDefinition::TopLevel); }, Developers},
};
} // namespace

std::span<const Row> eventRows() { return EventRows; }

} // namespace DebugScreens
