// The base of the pages that show a result in the lobby after some ceremony: a background, and a tap that closes the
// page once that is over.
#pragma once

#include <functional>

#include "game/ui/main/StackView.h"

class MainResultBaseLayer : public StackView {
public:
    MainResultBaseLayer();

protected:
    virtual void _OnClickClose();
    void _addBg();
    // The ceremony is over, and there is nothing else to tap: says so.
    void _finishAllActions();

    bool _isEnableClose = false;
    // Takes the page away in the place of the page itself.
    std::function<void()> _closeHandler;
};
