// The page that opens a reward box: the box waits for a tap and bursts, then the rewards come one by one, and a
// summary.
//
//     OpenBoxLayer::Open(reward.boxId, reward); // a GC_GET_REWARD or GC_GET_BOX_REWARD
#pragma once

#include <functional>

#include "app/layer/box/layer/RewardChainView.h"

class Skeleton;
class UIButton;

class OpenBoxLayer : public RewardChainView {
public:
    // Called with the item of each card that appears, and with null after the last one.
    using ClickCallFunc = std::function<void(const OpenBoxDefined::RewardItem*)>;

    // If one of the rewards has no card, such as shards, a dialog lists them all instead.
    static void Open(int boxId, OpenBoxDefined::RewardMessage reward);
    // 0 for an item that isn't one of the three boxes.
    static int TypeOf(int boxId);
    static std::shared_ptr<OpenBoxLayer> Create(int boxType, const OpenBoxDefined::RewardMessage& reward) {
        return std::make_shared<OpenBoxLayer>(boxType, reward);
    }

    // 1 is the small box, 2, 3 and 5 are large ones, 4 is the super box. With 0 the rewards come without a box.
    OpenBoxLayer(int boxType, const OpenBoxDefined::RewardMessage& reward);

    void SetClickCallFunc(ClickCallFunc fn) { _clickCallFunc = std::move(fn); }

private:
    void _Begin() override;
    void _OnCard(const RewardItem& item) override;
    void _OnEnd() override;
    std::shared_ptr<BaseOpenBox> _CreateLayer(const RewardItem& item) const override;
    void _AddBox();
    void _OpenBox();

    int _boxType;
    bool _isOpened = false;
    ClickCallFunc _clickCallFunc;
    std::shared_ptr<Skeleton> _box;
    std::shared_ptr<UIButton> _openButton;
};
