// The cards of the trophy road in one row that the player scrolls along, and the button that scrolls back to the
// current reward (`HonorItemList::center`). Positioned by its lower left corner; as wide as the screen.
#pragma once

#include "app/layer/honor/HonorItemView.h"
#include "varogame/BindTableView.h"

class HonorProgressBar;
class UIButton;

class HonorItemListView : public Node {
public:
    using Item = HonorItemList::Item;

    explicit HonorItemListView(std::function<void(const Item&)> onClaim);

    // `index` counts from 1. Null while the card isn't in view.
    HonorItemView* ItemAtIndex(int index) const { return _tableView->cellAt(index - 1); }
    void MoveToItem(const Item& item);
    void OnClickMoveToCenter();
    // Shows the latest data from the server.
    void Refresh();

private:
    void SetCenter(const Item& item);
    // The scroll distance that puts the reward's card in the middle.
    float _DistanceOf(const Item& item) const;
    void _ShowCenterButton();

    const HonorItemList& _items;
    std::shared_ptr<BindTableView<Item, HonorItemView>> _tableView;
    std::shared_ptr<HonorProgressBar> _bar;
    std::shared_ptr<UIButton> _centerButton;
    float _center = 0;
    bool _isJumpHonorEnd = false; // the player's look ahead has been reported to the statistics
};
