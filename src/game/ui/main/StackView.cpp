#include "game/ui/main/StackView.h"

#include "app/events/LobbyEvents.h"
#include "game/ui/main/ViewManager.h"

StackView::StackView(std::string purse) : _purse(std::move(purse)) { keep(G_ViewManager::HoldController()); }

void StackView::Show() {
    setVisible(true);
    EventManager::dispatchEvent(CCY_BAR_TYPE{_purse});
}

void StackView::onRemoved() { G_ViewManager::Forget(*this); }
