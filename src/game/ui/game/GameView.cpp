#include "game/ui/game/GameView.h"

#include "app/manager/NetworkManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "game/dungeon/GameModule.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/fight/GameController.h"
#include "game/ui/game/info/GameInfoView.h"

namespace {
constexpr int SecondsBetweenRequests = 3;
} // namespace

GameView::GameView() : ViewContext("GameView", {std::make_shared<GameInfoView>()}) {}

void GameView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    GameModule* game = GameModule::Current();
    if (!game) return;
    Add(GameController::Create(), -1);
    _secondsWaited = 0;
    Schedule(1, [this, game] { _AwaitResult(*game); });
}

// A run that was given up stands still until its result comes, and a broken link can lose either message.
void GameView::_AwaitResult(GameModule& game) {
    if (game.IsRuning() || game.OverData() || ViewRoute::current().IsActive("GameNextLoadView")) return;
    if (NetworkManager::isSessionLost()) return; // the result comes with the link
    if (++_secondsWaited == ResultPatience) return game.SendLeaveRoom();
    if (_secondsWaited % SecondsBetweenRequests == 0) SendCG_FINISH_NOW();
}
