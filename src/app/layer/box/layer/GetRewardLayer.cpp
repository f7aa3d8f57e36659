#include "app/layer/box/layer/GetRewardLayer.h"

#include "app/events/LobbyEvents.h"
#include "app/manager/EventManager.h"

GetRewardLayer::GetRewardLayer(const OpenBoxDefined::RewardMessage& reward) : RewardChainView(reward) {}

void GetRewardLayer::_Begin() {
    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{0});
    ShowBonusesLayer();
}

void GetRewardLayer::_OnEnd() {
    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{1});
    removeFromParent();
}
