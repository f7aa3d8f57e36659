#include "game/battle/BattleDebugGameView.h"

namespace {
constexpr int AboveScreens = 100;
} // namespace

BattleDebugGameView::BattleDebugGameView() : ViewContext("BattleDebugGameView") { SetZOrder(AboveScreens); }

void BattleDebugGameView::OnEnterContext(const ViewArgs& args) { ViewContext::OnEnterContext(args); }
