// The page that reveals rewards which come without a box.
//
//     G_ViewManager::Push(GetRewardLayer::Create(reward)); // a GC_GET_REWARD
#pragma once

#include "app/layer/box/layer/RewardChainView.h"

class GetRewardLayer : public RewardChainView {
public:
    static std::shared_ptr<GetRewardLayer> Create(const OpenBoxDefined::RewardMessage& reward) {
        return std::make_shared<GetRewardLayer>(reward);
    }

    explicit GetRewardLayer(const OpenBoxDefined::RewardMessage& reward);

private:
    void _Begin() override;
    void _OnEnd() override;
};
