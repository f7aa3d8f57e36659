#include "app/layer/promotion/PromotionFristPayLayer.h"

#include "app/events/ShopEvents.h"
#include "app/layer/promotion/FirstPay.h"
#include "app/layer/promotion/PromotionState.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"

namespace {
PromotionButton buttonOfTopUp(const record::Promotion& topUp) {
    using namespace PromotionFaces;
    switch (topUp.state) {
        case PromotionState::NotDone:
            return {Blue, "fast_pay", FirstPay::openShop};
        case PromotionState::Claimable:
            return {Bright, "Get", [id = topUp.id](UIButton& button) { FirstPay::claim(id, button); }};
        case PromotionState::Received:
            return {Plain, "Received", {}};
        case PromotionState::Owned:
            return {Plain, "Owned", {}};
        default:
            return {Bright, "Get", {}};
    }
}
} // namespace

PromotionFristPayLayer::PromotionFristPayLayer(Size size)
    : PromotionPage(size, {"#ui_promotion_firstpay_title.png", "first_pay_name", "first_pay_info"}) {
    pushEventListener<FIRST_PAY_STATE>(this, &PromotionFristPayLayer::changeData);
    showWaiting();
    changeData();
}

void PromotionFristPayLayer::changeData() {
    const auto& topUp = DataManager::promotions().firstPayPromotionData;
    if (!topUp) return;
    setRow(topUp->id,
           {.title = "first_pay_line", .rewards = promotionItems(topUp->rewardInfo), .button = buttonOfTopUp(*topUp)});
}
