// The cards of the trophy road in one row that the player scrolls along, and the button that leads back to the reward
// that matters now. Placed by its lower-left corner; as wide as the screen.
#pragma once

#include "app/layer/honor/HonorItemView.h"
#include "varogame/BindTableView.h"

class HonorProgressBar;
class UIButton;

class HonorItemListView : public Node {
public:
    using Item = HonorItemList::Item;

    explicit HonorItemListView(std::function<void(const Item&)> onClaim);

    // Null while the card isn't in view; counts from 1.
    HonorItemView* ItemAtIndex(int index) const { return _tableView->cellAt(index - 1); }
    void MoveToItem(const Item& item);
    void OnClickMoveToCenter();
    // Shows the server's latest word.
    void Refresh();

private:
    void SetCenter(const Item& item);
    // How far the road is scrolled when that card is in the middle.
    float _DistanceOf(const Item& item) const;
    void _ShowCenterButton();

    const HonorItemList& _items;
    std::shared_ptr<BindTableView<Item, HonorItemView>> _tableView;
    std::shared_ptr<HonorProgressBar> _bar;
    std::shared_ptr<UIButton> _centerButton;
    float _center = 0;
    bool _isJumpHonorEnd = false; // the player's look ahead has been counted
};
