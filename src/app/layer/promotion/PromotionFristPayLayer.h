// The rewards for the player's first top-up, as a page of the events page.
#pragma once

#include "app/layer/promotion/PromotionPage.h"

class PromotionFristPayLayer : public PromotionPage {
public:
    explicit PromotionFristPayLayer(Size size = {});

    // Draws the row as `DataManager` has it now.
    void changeData();
};
