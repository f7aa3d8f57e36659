#include "game/debug/MainDebugView.h"

void MainDebugView::OnEnterContext(const ViewArgs& args) { ViewContext::OnEnterContext(args); }

void MainDebugView::OnExitContext() { ViewContext::OnExitContext(); }
