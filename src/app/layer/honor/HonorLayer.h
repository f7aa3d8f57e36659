// The trophy road: every reward that cups bring, in a row over the bar of the player's cups.
//     HonorItemListInstance().Open();
#pragma once

#include "app/layer/honor/module/HonorItemList.h"
#include "game/ui/main/StackView.h"

class BaseOpenBox;
class HonorItemListView;
struct GC_GET_BOX_REWARD;

class HonorLayer : public StackView {
public:
    // These open the screen at the current reward, or at `item`.
    static void Popup();
    static void PopupByItem(const HonorItemList::Item& item);

    HonorLayer();

    void MoveToCenter();
    void MoveToItem(const HonorItemList::Item& item);

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

private:
    void _Claim(const HonorItemList::Item& item);
    // Called even if the player has left the screen; `layer` is then null.
    static void ReceiveGetReward(const GC_RECEIVE_CUPS_REWARD& reply, HonorLayer* layer);
    void _ShowReward(const HonorItem& item, const GC_RECEIVE_CUPS_REWARD& reply, std::shared_ptr<BaseOpenBox> card);
    void _OnReceiveOpenBox(const GC_GET_BOX_REWARD& reply);
    void _GuideFirstCard();
    void _GuideNext();

    std::shared_ptr<HonorItemListView> _itemList;
};
