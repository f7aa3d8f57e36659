// An event whose rewards are earned row by row: by doing something, or for what was collected.
#pragma once

#include "app/layer/promotion/PromotionPage.h"

struct GC_PROMOTION_DETAIL;
struct PromotionTexts;
namespace record {
struct Promotion;
}

class PromotionInfoLayer : public PromotionPage {
public:
    explicit PromotionInfoLayer(int eventId, Size size = {});

private:
    void receivePromotionDetail(const GC_PROMOTION_DETAIL& reply);
    void updateItemByData(const record::Promotion& row);
    PromotionRow describe(const record::Promotion& row);

    int _eventId;
    const PromotionTexts* _texts; // null for an event of a newer server
};
