// The base of the lobby's pages that present a result with an animation: a background, and a tap that closes the page
// once the animation is over.
#pragma once

#include <functional>

#include "game/ui/main/StackView.h"

class MainResultBaseLayer : public StackView {
public:
    MainResultBaseLayer();

protected:
    virtual void _OnClickClose();
    void _addBg();
    // Call when the animation is over: lets a tap close the page, and shows a hint that says so.
    void _finishAllActions();

    bool _isEnableClose = false;
    // If set, it closes the page; otherwise the page removes itself.
    std::function<void()> _closeHandler;
};
