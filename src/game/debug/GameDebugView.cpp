#include "game/debug/GameDebugView.h"

#include "app/layer/editor/ChooseShootType.h"
#include "app/layer/editor/LauncherEntries.h"
#include "engine/Modules.h"
#include "game/debug/OfflineGame.h"
#include "game/esc/G_LauncherModule.h"
#include "game/ui/ViewRoute.h"

namespace {
constexpr std::string_view ViewKey = "GameDebugView";
constexpr int AbovePanels = 5;

struct Trial {
    bool hasBegun = false;
};
} // namespace

GameDebugView* G_GameDebugView() { return ViewRoute::current().Get<GameDebugView>(ViewKey); }

GameDebugView::GameDebugView() : PageView(std::string(ViewKey), "Launchers") { SetZOrder(AbovePanels); }

void GameDebugView::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    if (LauncherEntries::Load()) {
        addChooseShootTypeLayer();
    } else {
        Root()->after(0, [this] { _Close(); });
    }
}

void GameDebugView::addChooseShootTypeLayer() {
    _editLayer = Add(std::make_shared<ChooseShootTypeLayer>(), {.at = PageFrame::body().center()});
}

void GameDebugView::_Refill() {
    if (_editLayer) _editLayer->Refill();
}

void GameDebugView::_OnReset() {
    G_LauncherModule::Reload();
    _Refill();
    ViewRoute::current().GoTo("MainView");
    KestDebug::OnClickShowGame();
    Modules::get<Trial>().hasBegun = true;
}

void GameDebugView::ReturnFromTrial() {
    if (std::exchange(Modules::get<Trial>().hasBegun, false)) ViewRoute::current().GoTo(ViewKey);
}
