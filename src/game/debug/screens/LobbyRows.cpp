#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/level/LevelViewModule.h"
#include "game/ui/main/MainOverView.h"

namespace DebugScreens {

namespace {
void openSettlement() {
    const MainOverView::Player loot{{10011001, 10011012, 10011001, 10011012}, {{10024, 99'999}, {10017, 3}}, Largest};
    Popup::Enqueue(MainOverView::Create({{loot}, 1234, LevelViewModule::Tutorial + 10}));
}

constexpr Row LobbyRows[] = {
    {"lobby", [] {}},
    {"dungeons", [] { ViewRoute::current().GoTo("LevelLayer"); }},
    {"search", [] { EventManager::dispatchEvent(GC_YOU_ARE_MATCHING{8}); }},
    {"settlement", openSettlement},
};
} // namespace

std::span<const Row> lobbyRows() { return LobbyRows; }

} // namespace DebugScreens
