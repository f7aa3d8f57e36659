// The catalog of the items that lie about in battles: a grid, and the selected item's picture, texts and video.
#pragma once

#include "game/ui/main/StackView.h"

class ItemsLayer : public StackView {
public:
    ItemsLayer(const std::vector<int>& ids, int showId);
};
