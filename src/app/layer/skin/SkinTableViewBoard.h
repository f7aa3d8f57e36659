// The scrolling list of heroes on the roster page. Placed by its lower-left corner.
#pragma once

#include "app/layer/skin/SkinItem.h"
#include "varogame/BindTableView.h"

class SkinTableViewBoard : public BindTableView<SkinItem::Hero, SkinItem> {
public:
    static constexpr Size ViewSize{210, 590};

    // `callback` gets the hero that was tapped.
    SkinTableViewBoard(const BindArray<SkinItem::Hero>& data, std::function<void(const SkinItem::Hero&)> callback);
};
