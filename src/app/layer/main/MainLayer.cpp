#include "app/layer/main/MainLayer.h"

#include "app/events/LobbyEvents.h"

namespace classic {

MainLayer::MainLayer() : StackView("main") {}

void MainLayer::Show() {
    StackView::Show();
    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{.LayoutType = 1});
    EventManager::dispatchEvent(SHOW_MAIN_RED{.type = "friends"});
}

} // namespace classic
