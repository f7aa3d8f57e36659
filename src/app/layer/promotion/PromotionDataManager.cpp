#include "app/layer/promotion/PromotionDataManager.h"

#include "app/events/ShopEvents.h"
#include "app/layer/promotion/PromotionState.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "engine/Modules.h"

namespace {
constexpr int EventKind = 1; // the `promotionType` of what the events page lists
constexpr int FirstTopUp = 2;

PromotionStores& eventStores() { return DataManager::promotions(); }
} // namespace

PromotionDataManager& PromotionDataManager::getInstance() { return Modules::get<PromotionDataManager>(); }

PromotionDataManager::PromotionDataManager() {
    _replies += EventManager::addEventListener<GC_PROMOTION_LIST>(this, &PromotionDataManager::receiveList);
}

void PromotionDataManager::ask() {
    getInstance();
    SendCG_PROMOTION_LIST();
}

bool PromotionDataManager::isClaimable() {
    return std::ranges::any_of(eventStores().promotionLayerData,
                               [](const auto& entry) { return entry.second.state == PromotionState::Claimable; });
}

void PromotionDataManager::receiveList(const GC_PROMOTION_LIST& reply) {
    _listed = true;
    auto& events = eventStores().promotionLayerData;
    events.clear();
    for (const record::Promotion& promotion : reply.promotions) {
        if (promotion.promotionType == EventKind) events[promotion.id] = promotion;
    }
    if (const auto topUp = events.find(FirstTopUp); topUp != events.end()) {
        eventStores().firstPayPromotionData = topUp->second;
        EventManager::dispatchEvent(FIRST_PAY_STATE{});
    }
    EventManager::dispatchEvent(PROMOTION_RED_TIP{});
}
