#include "game/debug/BarePage.h"

#include "game/ui/PageFrame.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/LocalText.h"

StackView& openBarePage(std::string_view title) {
    const auto page = std::make_shared<StackView>("hide");
    page->addChild(PageFrame::create(ReadyText(title), &G_ViewManager::Pop))->setBackdrop("bg_layer.png");
    G_ViewManager::Push(page);
    return *page;
}
