#include "app/layer/box/layer/GetRewardLayer.h"

#include "app/events/LobbyEvents.h"
#include "app/manager/EventManager.h"

GetRewardLayer::GetRewardLayer(const OpenBoxDefined::RewardMessage& reward) : RewardChainView(reward) {
    OpenBoxDefined::KeepPurse(_data);
    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{0});
    // An empty list ends the page, which has to be on the stack by then.
    after(0, [this] { _ShowBonuses(); });
}

void GetRewardLayer::_OnEnd() {
    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{1});
    removeFromParent();
}
