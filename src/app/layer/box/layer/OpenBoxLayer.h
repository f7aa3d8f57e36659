// The page that opens a reward box: the box waits for a tap, bursts, and gives one reward after the other; the summary
// then sets the balances.
//
//     G_ViewManager::Push(OpenBoxLayer::Create(1, reward)); // a GC_GET_REWARD or GC_GET_BOX_REWARD
#pragma once

#include <functional>

#include "app/layer/box/layer/RewardChainView.h"

class Skeleton;
class UIButton;

class OpenBoxLayer : public RewardChainView {
public:
    // Takes the item whose card has come, and null after the last one.
    using ClickCallFunc = std::function<void(const OpenBoxDefined::RewardItem*)>;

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
