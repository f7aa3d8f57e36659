#include "app/layer/promotion/PromotionInfoLayer.h"

#include "app/events/LinkEvents.h"
#include "app/layer/promotion/PromotionData.h"
#include "app/layer/promotion/PromotionDataManager.h"
#include "app/layer/promotion/PromotionState.h"
#include "varogame/Look.h"

namespace {
PromotionTexts::Row textsOf(const PromotionTexts* event, int rowId) {
    if (event) {
        if (const auto found = event->items.find(rowId); found != event->items.end()) return found->second;
    }
    return {""};
}

PromotionButton buttonOf(int state, const char* readyText) {
    using namespace PromotionFaces;
    if (state == PromotionState::NotDone) return {Blue, "未完成", {}};
    if (state == PromotionState::Received) return {Plain, "Received", {}};
    if (state == PromotionState::Owned) return {Plain, "Owned", {}};
    return {Bright, state == PromotionState::Claimable && readyText ? readyText : "Get", {}};
}
} // namespace

PromotionInfoLayer::PromotionInfoLayer(int eventId, Size size)
    : PromotionPage(size, promotionTexts(eventId)
                              ? Heading{promotionTexts(eventId)->banner, promotionTexts(eventId)->name,
                                        promotionTexts(eventId)->info}
                              : Heading{"#ui_promotion_title.png", "MenuEvents", ""}),
      _eventId(eventId),
      _texts(promotionTexts(eventId)) {
    pushEventListener<GC_PROMOTION_DETAIL>(this, &PromotionInfoLayer::receivePromotionDetail);
    const auto ask = [eventId] { SendCG_PROMOTION_DETAIL({eventId}); };
    pushEventListener<ASK_ANEW>(ask);
    showWaiting();
    ask();
}

void PromotionInfoLayer::receivePromotionDetail(const GC_PROMOTION_DETAIL& reply) {
    if (reply.promotionId != _eventId) return;
    if (reply.promotions.empty()) return showNote("NoEvents");
    std::vector<record::Promotion> rows = reply.promotions;
    PromotionState::putClaimableFirst(rows);
    for (const record::Promotion& row : rows) updateItemByData(row);
}

void PromotionInfoLayer::updateItemByData(const record::Promotion& row) {
    const bool sinks = row.state == PromotionState::Received && hasRow(row.id);
    setRow(row.id, describe(row));
    if (sinks) moveToEnd(row.id);
}

PromotionRow PromotionInfoLayer::describe(const record::Promotion& row) {
    const PromotionTexts::Row texts = textsOf(_texts, row.id);
    const bool isExchange = texts.btnText != nullptr;
    PromotionRow shown{.title = texts.name,
                       .rewards = promotionItems(row.rewardInfo),
                       .button = buttonOf(row.state, texts.btnText),
                       .progress = isExchange
                                       ? LocalText(ReadyText(fmt::format("{}/{}", row.doneCount, row.stageCount)))
                                       : LocalText("speed_of_progress", {row.doneCount, row.stageCount}),
                       .isExchange = isExchange,
                       .explainsIcons = true};
    if (row.state == PromotionState::Claimable) {
        shown.button.onTap = [id = row.id](UIButton& button) {
            PromotionDataManager::claim(CG_GET_PROMOTION_REWARD{.promotionId = id}, &button);
        };
    }
    return shown;
}
