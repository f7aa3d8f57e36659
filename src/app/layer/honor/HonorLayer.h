// The trophy road: every reward that cups bring, in a row over the bar of the player's cups.
//     HonorItemListInstance().Open();
#pragma once

#include "game/ui/main/StackView.h"

class HonorItem;

class HonorLayer : public StackView {
public:
    // Open the screen at the reward that matters now, or at this one.
    static void Popup();
    static void PopupByItem(const HonorItem& item);

    HonorLayer();
};
