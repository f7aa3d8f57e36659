// The catalogue of what lies about in battles: a grid of items, and the selected one's picture, texts and video.
#pragma once

#include "game/ui/main/StackView.h"

class ItemsLayer : public StackView {
public:
    ItemsLayer(const std::vector<int>& ids, int showId);
};
