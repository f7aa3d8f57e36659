#include "game/prefab/brawler/BrawlerStateEvent.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"

void BrawlerStateEvent::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
}

void BrawlerStateEvent::OnUpdateState(AllStateIndex state, bool enable) {
    EventManager::dispatchEvent(GameBrawlerState{.state = state, .enable = enable});
}
