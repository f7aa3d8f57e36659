#include "game/ui/PageView.h"

#include "game/ui/ViewRoute.h"

void PageView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _frame = Add(PageFrame::create(_title, [this] { _Close(); }));
}

void PageView::_Close() { ViewRoute::current().Cancel(Key()); }
