// A full page of the view tree: everything but its content is there. The back button and the back key lead to the
// parent, and the hub's hero walks again however the page ends.
//
//     PayView::PayView() : PageView("PayView", "recharge") {}
//     void PayView::OnEnterContext(const ViewArgs& args) {
//         PageView::OnEnterContext(args);
//         Add(grid(offers(), 4, 16), pinTo(PageFrame::body(), Anchor::Center));
//     }
#pragma once

#include "game/ui/PageFrame.h"
#include "game/ui/ViewContext.h"
#include "varogame/LocalText.h"

class PageView : public ViewContext {
public:
    PageView(std::string key, LocalText title) : ViewContext(std::move(key)), _title(std::move(title)) {}

    void OnEnterContext(const ViewArgs& args) override;

protected:
    // Called by the back button and the back key.
    virtual void _Close();
    PageFrame& Frame() const { return *_frame; }

private:
    LocalText _title;
    Weak<PageFrame> _frame;
};
